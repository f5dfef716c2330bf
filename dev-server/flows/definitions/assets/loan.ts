/*
 * Defines the loan flow: its steps, its form, and the requests that edit its three lists. Devices,
 * dispatch lines and return lines are changed directly in the stored record by the answers, while
 * the other fields arrive with the posted form. Stock follows the flow: claiming promises items to
 * the loan, the warehouse swaps promises for chosen items, approval of the dispatch ships them,
 * and doReturn brings them back. Sending the loan back at any step gives up whatever has not been
 * shipped. The answers that change a list first have openedFor fetch the flow for the caller and
 * that column.
 */
import { divisions } from '../../../company/units';
import { choices, named } from '../../../options';
import { page } from '../../../paging';
import { search } from '../../../products/search';
import { Refusal } from '../../../refusal';
import { APPROVE, SEND_BACK, type Fields, type FlowCall, type RecordFlow } from '../../definition';
import type { FlowInstance } from '../../flow';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { deviceIn, deviceLine, loanOf, stockRow, type Loan } from './loan-lines';
import { bringBack, dispatch, giveUp, isPromised, promise, release, ship } from './loan-moves';

/**
 * The step's name is also what complaint and moved compare with, so node and checks must share
 * this constant.
 */
const DISPATCH = '仓库调度';
const RETURN = '申请人知晓并返还';

const SERVICES = choices(['POC测试', '故障替换', '项目临时扩容', '展会演示'], 1);

/** What the applicant fills in. */
const APPLICATION = [
  'serviceType',
  'bu',
  'cBpartnerName',
  'nLocationcodeName',
  'contact',
  'tel',
  'loanStart',
  'loanEnd',
  'address',
  'expectArrivalDate',
  'backgroundDes',
  'projectDes',
  'otherDes',
  'doclines',
];

/** The flow in whose list a line stands, for somebody who may change that list now. */
function flowWith(
  { world, account }: FlowCall,
  column: 'doclines' | 'deliverylines',
  holds: (loan: Loan) => boolean,
): FlowInstance {
  // The search looks at loans of every person; only openedFor below takes account of who is
  // asking. If no loan holds the line, it receives an undefined pid.
  const flow = world.flows.find((one) => one.definition === equipmentLoan && holds(loanOf(one)));
  return world.flows.openedFor(account.person, flow?.pid, column);
}

/**
 * The callers may use deviceIn with "!" afterwards, because the flow was chosen for holding this
 * device.
 */
const flowOfDevice = (call: FlowCall, id: unknown) =>
  flowWith(call, 'doclines', (loan) => !!deviceIn(loan, id));

/** Lends devices to a customer by way of the division that serves it. The lists of a loan are stored at once. */
export const equipmentLoan: RecordFlow = {
  id: 46,
  key: 'buloan',
  name: '事业部借用流程',
  menu: '行政流程',
  path: 'buloan',
  keyField: 'id',
  keyed: true,
  ownSeeds: true,
  columns: [
    ...APPLICATION,
    'loanDay',
    'dailyCost',
    'deliverylines',
    'returnlines',
    'realLoanDay',
    'realTotalCost',
  ],
  governs: { bu: ['bu_selected'], loanEnd: ['loanDay'] },
  nodes: filledLater(
    {
      dailyCost: 'dailyCost',
      deliverylines: 'outPlanLines',
      returnlines: 'returnLines',
      realLoanDay: 'realLoanDay',
      realTotalCost: 'realTotalCost',
    },
    [
      { ...PAGE_APPLICANT, editable: APPLICATION },
      approval('部门经理审批', 'manager'),
      {
        name: DISPATCH,
        holder: '物流部',
        actions: ['shipping', 'back', 'zf'],
        editable: ['deliverylines', 'dailyCost'],
      },
      { name: '申请人确认到货', holder: 'applicant', actions: ['arrival', 'zf'] },
      {
        name: RETURN,
        holder: 'applicant',
        actions: ['submit', 'zf'],
        editable: ['returnlines'],
      },
      {
        name: '财务结算',
        holder: '财务部',
        actions: ['submit', 'zf'],
        editable: ['realLoanDay', 'realTotalCost'],
      },
    ],
  ),
  blank: (applicant, { company }) => {
    const { num, name, customer } = company.opportunityFor(applicant, () => false);
    return {
      salesOpportunity: { funnel_name: `${num} ${name}` },
      serviceType: '',
      bu_selected: '',
      cBpartnerName: customer.name,
      nLocationcodeName: '',
      contact: '',
      tel: '',
      loanStart: '',
      loanEnd: '',
      loanDay: '',
      dailyCost: '',
      address: customer.address,
      expectArrivalDate: '',
      backgroundDes: '',
      projectDes: '',
      otherDes: '',
      realLoanDay: '',
      realTotalCost: '',
      buLoanLines: [],
      outPlanLines: [],
      returnLines: [],
    };
  },
  // The lists are taken out of the posted form because the answers maintain them. Keeping a posted
  // copy could overwrite lines that were stored since the page was loaded.
  kept: ({ salesOpportunity, buLoanLines, outPlanLines, returnLines, ...form }) => form,
  reply: () => ({
    serviceTypeList: named(SERVICES),
    departmentList: divisions.map(({ id: value, name }) => ({ value, name })),
  }),
  subject: ({ cBpartnerName }) => [cBpartnerName],
  complaint: (form, { instance, node }) => {
    // The lists come from the stored instance, as kept drops them from what is posted.
    const { buLoanLines, outPlanLines, returnLines } = loanOf(instance);
    if (!buLoanLines.length) return '请增加借用设备!';
    // The dates are compared as text, which follows time as long as both are written year first
    // with padded parts, like "2024-03-05 00:00:00". Equal values are refused, and so are two
    // blank ones.
    if (String(form['loanStart']) >= String(form['loanEnd']))
      return '借用结束必须大于借用开始时间!';
    if (node.name === DISPATCH && !outPlanLines.length) return '未进行调度操作！';
    return node.name === RETURN && !returnLines.length ? '未进行返还操作！' : undefined;
  },
  claim: promise,
  // Only an approval at the warehouse step ships. A send-back releases from whichever step it
  // happens, and lines already sent survive it.
  moved: (flow, { node, oper }, world) => {
    if (node === DISPATCH && oper === APPROVE) ship(flow, world);
    if (oper === SEND_BACK) release(flow, world);
  },
  answers: {
    queryBuLoanLine: listed('buLoanLines'),
    queryOutPlanLines: listed('outPlanLines'),
    queryReturnlines: listed('returnLines'),
    // Only what the warehouse could send.
    queryMProduct: ({ world: { products, stock }, query }) => {
      const free = stock.items.filter((item) => stock.isFree(item));
      // Several free items of one product collapse into one entry, matched by object identity, so
      // both lists must share the same product objects.
      const inStock = new Set(free.map(({ product }) => product));
      const goods = products.approved.filter((product) => inStock.has(product));
      // The search runs before paging, so totalCount counts all matches and not just this page.
      const { rows, totalCount } = page(search(goods, { keyword: query['name'] }, products), query);
      return {
        totalCount,
        rows: rows.map(({ id, pn, brand, sku, category, subcategory, description }) => ({
          m_product_id: id,
          name: pn,
          makename: brand.name,
          sku,
          m_product_category_name: category.name,
          m_product_subcategory_name: subcategory.name,
          description,
        })),
      };
    },
    'save-line': ({ world, account, query }) => {
      const { loan_id, product_id, parent_id = '0' } = query;
      const loan = loanOf(world.flows.openedFor(account.person, loan_id, 'doclines'));
      // '0' stands for the top level. Any other parent must be found, or the new line would
      // silently land among the top-level devices.
      const father = parent_id === '0' ? undefined : deviceIn(loan, parent_id);
      if (parent_id !== '0' && !father) throw new Refusal('上级设备不存在或已被删除');
      const line = deviceLine(world.nextId(), world.products.get(product_id), father?.id);
      // The push goes into the stored list itself, so nothing has to be written back.
      (father?.buLoanLines ?? loan.buLoanLines).push(line);
      return { result: 1 };
    },
    'update-num': (call) => {
      const { ids } = call.query;
      // The quantity's key is built from the line's id: for ids "12" it is read from "12_c2".
      const qty = call.query[`${ids}_c2`];
      // This refuses 0, negative numbers, fractions and leading zeros. An absent value is tested
      // as the text "undefined" and refused too.
      if (!/^[1-9]\d*$/.test(qty)) throw new Refusal('借用数量必须为正整数');
      deviceIn(loanOf(flowOfDevice(call, ids)), ids)!.qty = Number(qty);
      return { result: 1 };
    },
    'remove-line': (call) => {
      const loan = loanOf(flowOfDevice(call, call.query['id']));
      const device = deviceIn(loan, call.query['id'])!;
      // A top-level device has parentId 0, which finds no parent, so the loan's own list is used.
      // Cutting a device out takes its nested parts along.
      const siblings = deviceIn(loan, device.parentId)?.buLoanLines ?? loan.buLoanLines;
      siblings.splice(siblings.indexOf(device), 1);
      return { result: 1 };
    },
    queryOutPlan: ({ world: { products, stock }, query }) => {
      const product = products.get(query['product']);
      // Items promised to other loans are offered as well, because dispatch can exchange them for
      // one of this loan's own. The filter makes a new array, so reversing it leaves the stock's
      // order alone.
      return stock.items
        .filter((item) => item.product === product && (stock.isFree(item) || isPromised(item)))
        .reverse()
        .map((item) => stockRow(item, stock));
    },
    saveOutPlanLine: ({ world, account, query }) => {
      const { instance_id, inventory_id, buline_id } = query;
      const flow = world.flows.openedFor(account.person, instance_id, 'deliverylines');
      // The item is looked up as it stands now; dispatch then checks product and quantity before
      // it touches stock or record.
      dispatch(world, flow, buline_id, world.stock.get(inventory_id));
      return { result: 1 };
    },
    removeOutplanline: (call) => {
      // The same test picks the flow and then the line in it, so the index below cannot be -1.
      const isMeant = ({ n_outplan_line_id }: Loan['outPlanLines'][number]) =>
        String(n_outplan_line_id) === call.query['id'];
      const flow = flowWith(call, 'deliverylines', ({ outPlanLines }) =>
        outPlanLines.some(isMeant),
      );
      const loan = loanOf(flow);
      const [line] = loan.outPlanLines.splice(loan.outPlanLines.findIndex(isMeant), 1);
      // The item goes back to being promised to this loan rather than free for all, so the
      // warehouse can still choose again.
      giveUp(flow, call.world.stock.get(line.item), call.world);
      return { result: 1 };
    },
    doReturn: ({ world, account, query }) => {
      // There is no choice of lines: every item of the loan that is still away comes back in one
      // call.
      bringBack(world.flows.openedFor(account.person, query['id'], 'returnlines'), world);
      return { result: 1 };
    },
  },
  examples: (day, { company: { opportunities }, nextId, products }) => {
    // The first part number becomes the device and the others its parts. Each must belong to an
    // approved product, otherwise deviceLine fails on undefined.
    const loan = (deal: number, pns: string[], more: Fields) => {
      const { num, name, customer } = opportunities[deal];
      const [device, ...parts] = pns.map((pn) =>
        deviceLine(
          nextId(),
          products.approved.find((product) => product.pn === pn)!,
        ),
      );
      // deviceLine gave the parts parentId 0; without the real id, remove-line would look for them
      // in the wrong list.
      const buLoanLines = parts.map((part) => ({ ...part, parentId: device.id }));
      return {
        form: {
          salesOpportunity: { funnel_name: `${num} ${name}` },
          cBpartnerName: customer.name,
          address: customer.address,
          nLocationcodeName: name,
          contact: '陈工',
          tel: '13800136688',
          loanStart: `${day(5)} 00:00:00`,
          loanEnd: `${day(35)} 00:00:00`,
          loanDay: 30,
          expectArrivalDate: `${day(4)} 00:00:00`,
          ...more,
          buLoanLines: [{ ...device, buLoanLines }],
        },
      };
    };
    return [
      loan(0, ['HSR650-B', 'HMEM-32+ECC'], {
        serviceType: '1',
        bu_selected: 204,
        backgroundDes: '客户要求在采购前完成虚拟化平台的性能测试。',
        projectDes: '一名工程师驻场两周，远程支持组配合。',
      }),
      loan(7, ['HDS5500-B'], {
        serviceType: '2',
        bu_selected: 204,
        backgroundDes: '原阵列返厂维修，期间需要替换设备承载备份数据。',
        otherDes: '送货须提前一天预约机房。',
      }),
    ];
  },
};

/**
 * A function declaration is hoisted, which equipmentLoan needs since it calls this while it is
 * being built. An unknown id or a record of another flow gives an empty list.
 */
function listed(list: keyof Loan) {
  return ({ world, query }: FlowCall) => {
    const flow = world.flows.under(query['id']);
    return flow?.definition === equipmentLoan ? loanOf(flow)[list] : [];
  };
}
