/*
 * Takes a project from the applicant over the manager and 商务部 to 总经办, on top of the members in
 * PROJECT. The first save runs started, which attaches the files. The numbers stay hidden until
 * the 商务部 node, where complaint checks them and, once it approves, moved calls giveNumbers.
 */
import { APPROVE, type RecordFlow } from '../../definition';
import { PAGE_APPLICANT, approval } from '../nodes';
import { giveNumbers, numbersComplaint, numbersOf, subject } from './numbers';
import { projectRecord, salesPart } from './record';
import { linesOf, PROJECT } from './shared';

/**
 * The node, complaint and moved must share this constant, since the last two recognise the node by
 * its name.
 */
const NUMBERING = '商务开号';
const NUMBERS = ['n_contractinfo_code', 'n_contract_num', 'customer_code'];

const DEVICES: Record<string, string> = {
  3: '核心交换机 2台\n接入交换机 24台\n服务器 12台',
  2: '原有服务器 8台\n原有存储 2台',
  4: '数据库实例 4个',
};

/** Prices below the usual ones. What it sets aside, the project's own approval goes on with. */
export const specialApproval: RecordFlow = {
  ...PROJECT,
  id: 3,
  key: 'tpproject',
  name: '特批流程',
  menu: '项目流程',
  path: 'tpproject',
  nodes: [
    {
      ...PAGE_APPLICANT,
      editable: ['payment_edit'],
      disableFlg: false,
      hidden: NUMBERS,
    },
    approval('销售经理审批', 'manager', { hidden: NUMBERS }),
    approval(NUMBERING, '商务部', {
      actions: ['save', 'submit', 'back', 'zf', 'close_project'],
      editable: NUMBERS,
    }),
    approval('总经理审批', '总经办'),
  ],
  blank: (applicant, world) => {
    // Saved flows count, whatever their definition; an opportunity in a draft that was merely
    // shown is not yet taken.
    const taken = [...world.flows.instances.values()].map(
      ({ content }) => content.form['funnel_id'],
    );
    const opportunity = world.company.opportunityFor(applicant, (num) => taken.includes(num));
    return projectRecord(opportunity, world);
  },
  // The quotation stands before the flow, with a list of devices for each service.
  started: ({ pid, applicant, content: { form } }, { flows }) => {
    const file = (name: string, text: string, type: string, key: number) =>
      flows.attach(
        { definite: 3, type, key: String(key) },
        name,
        new TextEncoder().encode(text),
        applicant,
      );
    // The engine sets pid before it calls started, so pid 57 gives type tp_57 and key 3; the lists
    // below have the pid as key.
    file('特批申请说明.txt', `${form['funnel_name']}\n申请按八折报价。`, `tp_${pid}`, 3);
    for (const { quotation_num, business_division_id, service_category_name } of linesOf(
      form,
      'wFormLocationcodeList',
    ))
      file(
        `${service_category_name}设备清单.txt`,
        DEVICES[String(business_division_id)],
        String(quotation_num),
        pid,
      );
  },
  subject,
  complaint: (form, { node }, world) =>
    node.name === NUMBERING ? numbersComplaint(form, world) : undefined,
  // Here node is a name, in complaint an object. The answer to a forwarded entry doesn't get here,
  // since move returns before it calls moved.
  moved: (flow, { node, oper }, world) => {
    if (node === NUMBERING && oper === APPROVE) giveNumbers(flow, world);
  },
  settled: (_form, _day, { company }) => numbersOf(company),
  examples: (day, world) => [{ form: salesPart(day, world) }],
};
