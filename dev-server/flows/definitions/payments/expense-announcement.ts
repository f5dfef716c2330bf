/*
 * Describes a request to approve expected costs before they arise. The whole content is one list
 * of lines, so the check asks for at least one line and the subject is made from their count and
 * sum. The column trRemimburMark stands for that list in the node rights: the applicant and the
 * finance step may edit it, the manager's step is given no such right. A project search answers
 * the page's dialog with paged rows.
 */
import { sum, yuan } from '../../../money';
import { choices, counted, named } from '../../../options';
import { page } from '../../../paging';
import { recordsIn } from '../../../records';
import { dayText, now } from '../../../time';
import type { Fields, RecordFlow } from '../../definition';
import { PAGE_APPLICANT, approval } from '../nodes';

const COST_TYPES = choices(['业务招待', '差旅', '团队活动', '市场活动', '培训'], 1);

const linesOf = (form: Fields) => recordsIn(form['wFormCostTpDes']);

/** Costs that somebody expects, to be approved before they arise. */
export const expenseAnnouncement: RecordFlow = {
  id: 54,
  key: 'costtp',
  name: '报销预申请',
  menu: '财务流程',
  path: 'costTp',
  keyField: 'id',
  columns: ['trRemimburMark'],
  governs: { trRemimburMark: ['wFormCostTpDes'] },
  nodes: [
    {
      ...PAGE_APPLICANT,
      editable: ['trRemimburMark'],
    },
    approval('部门经理审批', 'manager'),
    // What finance cuts, it cuts here.
    approval('财务部审核', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['trRemimburMark'],
    }),
  ],
  blank: () => ({}),
  reply: () => ({ typeList: named(COST_TYPES) }),
  answers: {
    // A missing or blank name finds every project, because each text includes the empty string.
    // Number and name are joined with a space, so one term can match either.
    queryProjectList: ({ world, query }) => {
      const { name = '' } = query;
      // Dates are compared as text, which works while both are written year first with padded
      // months and days. A project that ends today still counts as running, since only an earlier
      // end is less than today.
      const today = dayText(now());
      const found = world.company.projects.filter((project) =>
        `${project.num} ${project.name}`.includes(name.trim()),
      );
      const { rows, totalCount } = page(found, query);
      return {
        totalCount,
        rows: rows.map((project) => ({
          ID: project.id,
          PROJECT_NUM: project.num,
          NAME: project.name,
          PROJECT_STATUS: project.to < today ? '已结束' : '执行中',
          START_DATE: project.from,
          END_DATE: project.to,
        })),
      };
    },
  },
  // The first example gives two items and a sum of 1280.5 + 3600 = 4880.5.
  subject: (form) => [
    counted(linesOf(form).length, '项'),
    yuan(sum(linesOf(form).map(({ costPay }) => costPay)), '共'),
  ],
  complaint: (form) => (linesOf(form).length ? undefined : '请添加明细信息!'),
  examples: (day, { company: { projects } }) => {
    // from and to are day offsets handed to day, and project is an index into the company's
    // projects, not an id.
    const expected = (
      [from, to]: [number, number],
      project: number,
      costType: string,
      costPay: string,
      costDes: string,
    ) => ({
      dateStart: `${day(from)} 00:00:00`,
      dateEnd: `${day(to)} 00:00:00`,
      projectId: projects[project].id,
      projectNum: projects[project].num,
      costType,
      costPay,
      costDes,
    });
    return [
      {
        form: {
          wFormCostTpDes: [
            expected([10, 10], 2, '1', '1280.5', '项目验收后与客户团队聚餐，约十二人'),
            expected([12, 14], 2, '2', '3600', '两名工程师赴现场割接'),
          ],
        },
        files: { '割接计划.txt': '割接计划\n\n第一天 设备上架\n第二天 割接\n第三天 观察' },
      },
      {
        form: {
          wFormCostTpDes: [expected([30, 31], 0, '4', '16800', '行业展会展位与物料')],
        },
      },
    ];
  },
};
