/*
 * Defines the request for a business trip: its route of approvals, the empty form, the check on
 * it, the lookups behind its pickers and two sample trips. `kept` brings the chosen times under
 * the names that `complaint` compares, so the two have to agree on those names. The estimate in
 * the form decides whether the general manager takes part. The expense claim for a trip uses
 * `TRANSPORT` and `kept` from here as well, so a change to either reaches that flow too.
 */
import { amount } from '../../../money';
import type { RecordFlow } from '../../definition';
import { PAGE_APPLICANT, approval } from '../nodes';

/**
 * The index becomes the value, except that the prompt at 0 gets '-1', which is also what a blank
 * form starts with. So 高铁/动车 is '2', as in the first example. Changing the order of the names
 * would change what stored forms mean.
 */
export const TRANSPORT = ['请选择', '飞机', '高铁/动车', '普通列车', '长途汽车', '自驾'].map(
  (name, index) => ({ value: index ? String(index) : '-1', name }),
);

/**
 * An absent search text becomes empty, and every text includes the empty one, so a lookup without
 * a name gives the whole list. Only the wanted text is trimmed, and case matters.
 */
const has = (text: string, wanted = '') => text.includes(wanted.trim());

export const travelApplication: RecordFlow = {
  id: 4,
  key: 'tour',
  name: '差旅申请',
  menu: '行政流程',
  path: 'tour',
  keyField: 'w_FORM_TRAVEL_ID',
  // Its form locks all fields at once.
  columns: [],
  nodes: [
    PAGE_APPLICANT,
    approval('部门经理审批', 'manager'),
    approval('总经理审批', '总经办', {
      // Strictly more: an estimate of 10000 skips this node, while 10000.01 goes through it.
      when: ({ estimate_COST }) => amount(estimate_COST).gt(10000),
    }),
    approval('财务部备案', '财务部'),
  ],
  // In the examples `type` '0' goes with a project and '1' with an opportunity; the expense claim
  // books no costs for '1'.
  blank: () => ({
    project_NUM: '',
    project_NAME: '',
    project_ID: '',
    type: '0',
    transportation: '-1',
    is_AIRCRAFT: null,
    hotels_INFO: null,
    start_DATE: null,
    return_DATE: null,
    reason: '',
    qty: null,
    together: null,
    destination: '',
    estimate_DAY: null,
    estimate_COST: null,
  }),
  // The form sends the times that were chosen under names in capitals, beside the ones that it loaded.
  kept: ({ START_DATE, RETURN_DATE, ...form }) => ({
    ...form,
    start_DATE: START_DATE ?? form['start_DATE'],
    return_DATE: RETURN_DATE ?? form['return_DATE'],
  }),
  // The times are compared as text, which follows their order only while both are written as
  // 'YYYY-MM-DD hh:mm:ss'. Equal times are refused, and so is a form with neither, since 'null' is
  // not less than itself.
  complaint: ({ start_DATE, return_DATE }) =>
    String(start_DATE) < String(return_DATE) ? undefined : '返回时间必须大于出发时间!',
  answers: {
    transportationOptions: () => TRANSPORT,
    projectInfo: ({ query, world }) =>
      world.company.projects
        .filter(({ num, name }) => has(`${num} ${name}`, query['name']))
        .map(({ id, num, name, customer }) => ({
          id,
          project_num: num,
          name,
          bpartner_name: customer.name,
        })),
    // Here `name` carries the customer and `project_name` the opportunity, whereas in
    // `projectInfo` `name` is the project's own. An opportunity's number doubles as its id.
    opportunityInfo: ({ query, world }) =>
      world.company.opportunities
        .filter(({ num, name }) => has(`${num} ${name}`, query['name']))
        .map(({ num, name, customer, from, sales }) => ({
          id: num,
          project_name: name,
          description: `${from}起跟进`,
          name: customer.name,
          sales_name: sales.name,
        })),
  },
  subject: ({ project_NAME, destination }) => [project_NAME, destination],
  examples: (
    day,
    {
      company: {
        opportunities: [opportunity],
        projects: [, project],
      },
    },
  ) => [
    {
      form: {
        project_NUM: project.num,
        project_NAME: project.name,
        project_ID: project.id,
        type: '0',
        transportation: '2',
        is_AIRCRAFT: '2',
        hotels_INFO: '客户附近的协议酒店，两晚',
        start_DATE: `${day(5)} 08:30:00`,
        return_DATE: `${day(7)} 19:00:00`,
        reason: '机房扩容现场勘查，与客户确认施工窗口',
        qty: '2',
        together: '王强',
        destination: '上海-南京-上海',
        estimate_DAY: '3',
        estimate_COST: '3200',
      },
    },
    {
      form: {
        project_NUM: opportunity.num,
        project_NAME: opportunity.name,
        project_ID: opportunity.num,
        type: '1',
        transportation: '1',
        is_AIRCRAFT: '1',
        hotels_INFO: '',
        start_DATE: `${day(12)} 07:10:00`,
        return_DATE: `${day(12)} 22:40:00`,
        reason: '方案交流与报价澄清',
        qty: '1',
        together: '',
        destination: '上海-广州-上海',
        estimate_DAY: '1',
        estimate_COST: '2600',
      },
    },
  ],
};
