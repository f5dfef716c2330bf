/*
 * Runs a price enquiry on one form that sales and purchasing fill in turn. Suppliers and wanted
 * lines are tied by `wFormBusinessbuyBpId`: a line names one supplier in `salesBpId` as
 * recommended and one in `enquiryBpId` as confirmed. `kept` merges what a side posts into the
 * stored form, and `fillIn` supplies a side's part when a flow moves on without it. Both finish
 * with `rolledUp`, so that the sums follow the lines.
 */
import { COST_TYPES } from '../../../company/projects';
import { amount, cents, sum, yuan } from '../../../money';
import { choices, named } from '../../../options';
import { dayText, daysAfter, now } from '../../../time';
import type { World } from '../../../world';
import { APPROVE, type Fields, type RecordFlow, type Step } from '../../definition';
import { nodeOf, type FlowInstance, type FlowView } from '../../flow';
import { linesOf } from '../projects/shared';
import { firstMissing, type Required } from './missing';
import { PAGE_APPLICANT, approval } from '../nodes';

export const PURCHASE_TYPES = choices(['设备采购', '服务采购', '软件采购', '备件采购'], 1);
export const YES_NO = [
  { value: 'Y', name: '是' },
  { value: 'N', name: '否' },
];

/**
 * Besides naming the node, this is a key of `PARTS` and `OWNERS` and a target in `leads`, so they
 * all have to use the constant.
 */
export const PURCHASING = '采购询价';

/** What a customer's project takes, and what it costs at the moment. */
const WANTED = [
  {
    productModel: 'CS-6848',
    productName: '万兆核心交换机',
    detailedConfig: '48口万兆光口，双电源，含光模块24只',
    qty: '2',
    price: '18650',
  },
  {
    productModel: 'SV-2288',
    productName: '双路机架服务器',
    detailedConfig: '双路24核，512GB内存，8块1.92TB固态盘',
    qty: '3',
    price: '24800.5',
  },
  {
    productModel: 'ST-5300',
    productName: '全闪存储阵列',
    detailedConfig: '可用容量20TB，双控制器，三年原厂维保',
    qty: '1',
    price: '68000',
  },
];

/** What each side fills in, and what is said where it did not. */
const SUPPLIER: Required = {
  bpName: '请输入供应商名称!',
  contactPeople: '请输入联系人!',
  contactInfo: '请输入联系方式!',
  contactAddr: '请输入联系地址!',
};
/**
 * This is also the list of line members that a node may write: `kept` copies these from the post.
 * A member added here becomes both writable and required at that node.
 */
const PARTS: Record<string, Required> = {
  [PAGE_APPLICANT.name]: {
    productModel: '请输入规格型号!',
    productName: '请输入描述!',
    detailedConfig: '请输入请购详细配置!',
    qty: '请输入数量!',
    salesBpId: '请选择推荐厂商!',
  },
  [PURCHASING]: {
    univalence: '请选择询价单价!',
    enquiryBpId: '请选择询价确认厂商!',
    accountPeriod: '请输入账期(天)!',
    qualityAssurance: '请输入保修期(月)!',
  },
};

/** The nodes' sides. */
const OWNERS: Record<string, string> = { [PAGE_APPLICANT.name]: '0', [PURCHASING]: '2' };

/** Quantities and amounts of each supplier, and what all of it comes to. */
export function rolledUp(form: Fields): Fields {
  const lines = linesOf(form, 'wFormBusinessbuyDeList');
  // Ids are compared as text, so 7001 and '7001' are the same supplier. A supplier that no line
  // names gets the sum of an empty list.
  const totalOf = (member: string, id: unknown, column: string) =>
    cents(
      sum(lines.filter((line) => String(line[member]) === String(id)).map((line) => line[column])),
    );
  // The result replaces the supplier list by copies with fresh totals; the lines themselves are
  // not part of it.
  return {
    sumTotal: cents(sum(lines.map(({ total }) => total))),
    wFormBusinessbuyBpList: linesOf(form, 'wFormBusinessbuyBpList').map((supplier) => {
      const id = supplier['wFormBusinessbuyBpId'];
      return {
        ...supplier,
        salesQty: totalOf('salesBpId', id, 'qty'),
        enquiryQty: totalOf('enquiryBpId', id, 'qty'),
        enquiryTotal: totalOf('enquiryBpId', id, 'total'),
      };
    }),
  };
}

/** Where nobody typed it, as in flows that the servers start with: whom a side knows, and its part of the lines. */
function fillIn({ content: { form } }: FlowInstance, { node, oper }: Step, world: World): void {
  const held = linesOf(form, 'wFormBusinessbuyBpList');
  const lines = linesOf(form, 'wFormBusinessbuyDeList');
  const bpOwner = OWNERS[node];
  // Nothing happens unless the step is an approval at a node that has a side and some line still
  // lacks a member. A complete part stays as typed, and so does a form without lines. If a single
  // member is missing, the values below are written to every line, over those already there.
  if (oper !== APPROVE || !bpOwner || !firstMissing(lines, PARTS[node])) return;
  // Sales takes the supplier at index 0 and purchasing those at 1 and 2, so the two sides bring
  // different ones.
  const known = world.company.suppliers.slice(...(node === PURCHASING ? [1, 3] : [0, 1]));
  const suppliers = known.map(({ id, name }) => ({
    wFormBusinessbuyBpId: world.nextId(),
    bpOwner,
    bpName: name,
    former: bpOwner === '0' ? 'Y' : 'N',
    contactPeople: bpOwner === '0' ? '陈经理' : '林工',
    contactInfo: `1390000${id}`,
    contactAddr: `${name.slice(0, 2)}市高新区创新路${Number(id) - 6990}号`,
    description: '两周内到货，可提供现场备机',
  }));
  // Suppliers already on the form come first, so index 0 is normally the one from sales, and
  // purchasing's own follow it.
  const ids = [...held, ...suppliers].map((one) => one['wFormBusinessbuyBpId']);
  // Prices are taken from `WANTED` by position, which works because `blank` makes the lines from
  // that list and `kept` neither adds nor drops any. With one supplier held, the first line stays
  // with it at 2 × 18650 = 37300. The other two go to the first new one: 3 × 24800.5 + 68000 =
  // 142401.50. The third supplier is left with nothing.
  const part = (line: Fields, index: number) =>
    node === PURCHASING
      ? {
          univalence: WANTED[index].price,
          total: cents(amount(WANTED[index].price).times(amount(line['qty']))),
          enquiryBpId: ids[index ? 1 : 0],
          accountPeriod: '60',
          qualityAssurance: '36',
        }
      : { salesBpId: ids[0] };
  const lists = {
    wFormBusinessbuyBpList: [...held, ...suppliers],
    wFormBusinessbuyDeList: lines.map((line, index) => ({ ...line, ...part(line, index) })),
  };
  // `rolledUp` has to be merged after `lists`, since both carry the supplier list and only the
  // later one has the totals.
  Object.assign(form, lists, rolledUp(lists));
}

/** Each side changes its own suppliers and its own part of the lines, whatever else it sends. */
function kept(posted: Fields, { flows }: World): Fields {
  // Without a flow there are no stored lines to merge into, so nothing of the post is kept.
  const flow = flows.under(posted['wFormBusinessbuyId']);
  if (!flow) return {};
  const { definition, entries, content } = flow;
  // A flow without entries counts as standing at the first node of its definition. Otherwise the
  // last entry tells whose turn it is.
  const { name } = entries.length ? nodeOf(flow, entries.at(-1)) : definition.nodes[0];
  // A node that is missing from `OWNERS` owns no supplier, so there the stored suppliers stay and
  // the posted ones are dropped.
  const isOwn = ({ bpOwner }: Fields) => String(bpOwner) === OWNERS[name];
  // The stored lines lead: a posted line with an unknown id is ignored, and a line cannot be
  // removed by leaving it out.
  const wFormBusinessbuyDeList = linesOf(content.form, 'wFormBusinessbuyDeList').map((line) => {
    const sent = linesOf(posted, 'wFormBusinessbuyDeList').find(
      ({ wFormBusinessbuyDeId }) => wFormBusinessbuyDeId === line['wFormBusinessbuyDeId'],
    );
    // Members outside the node's part keep their stored value whatever was sent. Those inside it
    // become an empty text where the post has none.
    const typed = Object.keys(PARTS[name] ?? {}).map((member) => [member, sent?.[member] ?? '']);
    const { qty, univalence, ...rest } = { ...line, ...Object.fromEntries(typed) } as Fields;
    // The total is worked out here and not taken from the post, as either side can change one of
    // its factors: 3 pieces at 18650 give 55950.
    const total = cents(amount(qty).times(amount(univalence)));
    // A total of 0 is stored as an empty text.
    return { ...rest, qty, univalence, total: total || '' };
  });
  // A side's own suppliers are replaced as a whole, so one that is no longer sent is gone. Those
  // of the other side come from the stored form, even if the post has them too.
  const wFormBusinessbuyBpList = [
    ...linesOf(content.form, 'wFormBusinessbuyBpList').filter((supplier) => !isOwn(supplier)),
    ...linesOf(posted, 'wFormBusinessbuyBpList').filter(isOwn),
  ];
  const lists = { wFormBusinessbuyDeList, wFormBusinessbuyBpList };
  return { ...lists, ...rolledUp(lists) };
}

function complaint(form: Fields, { node }: FlowView): string | undefined {
  const [suppliers, lines] = ['wFormBusinessbuyBpList', 'wFormBusinessbuyDeList'].map((list) =>
    linesOf(form, list),
  );
  const part = PARTS[node.name];
  // Suppliers are checked before lines, and those of both sides are. A node without a part has no
  // complaint.
  return part && (firstMissing(suppliers, SUPPLIER) ?? firstMissing(lines, part));
}

/** Asks suppliers for their prices: sales says what is wanted and from whom, purchasing what it costs. */
export const enquiry: RecordFlow = {
  id: 52,
  key: 'businessenquiry',
  name: '业务类物资服务询价流程',
  menu: '采购流程',
  path: 'businessenquiry',
  keyField: 'wFormBusinessbuyId',
  keyed: true,
  ownSeeds: true,
  disableFlg: true,
  columns: ['bpOwner_0', 'bpOwner_2', 'bpList', 'salesAttach', 'enquiryAttach'],
  governs: {
    bpOwner_0: ['wFormBusinessbuyBpList', 'wFormBusinessbuyDeList', 'sumTotal'],
    bpOwner_2: ['wFormBusinessbuyBpList', 'wFormBusinessbuyDeList', 'sumTotal'],
  },
  nodes: [
    {
      ...PAGE_APPLICANT,
      editable: ['bpOwner_0', 'bpList', 'salesAttach'],
    },
    approval(PURCHASING, '采购部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['bpOwner_2', 'bpList', 'enquiryAttach'],
    }),
    approval('部门经理审批', 'manager', {
      actions: ['submit', 'back', 'back_to_cg', 'zf', 'close_project'],
      leads: { 8: PURCHASING },
    }),
  ],
  blank: (applicant, { company, flows, nextId }) => {
    // Ended enquiries count as well, so an opportunity stays taken once an enquiry names it.
    const taken = [...flows.instances.values()].filter(({ definition }) => definition === enquiry);
    const { num, name, customer, value } = company.opportunityFor(applicant, (deal) =>
      taken.some(({ content }) => content.form['funnelId'] === deal),
    );
    const day = (days: number) => dayText(daysAfter(now(), days));
    // The budget is 80% of the opportunity: 100000 gives 80000. `price` is taken out of the wanted
    // lines, so that the form starts with `univalence` empty for purchasing to fill.
    return {
      type: '1',
      funnelId: num,
      funnelPartnerName: customer.name,
      contractBudget: cents(value.times(0.8)),
      budgetType: '0',
      preDelivery: 'N',
      deliverPeople: `${customer.short}信息中心`,
      deliverPhone: `021-${customer.id}8800`,
      deliverAddr: customer.address,
      sumTotal: 0,
      expEnquiryDate: day(7),
      expDeliverDate: day(60),
      reason: `${name}需要采购核心设备，请协助询价。`,
      advice: '优先考虑有现货的供应商。',
      wFormBusinessbuyBpList: [],
      wFormBusinessbuyDeList: WANTED.map(({ price, ...line }) => ({
        wFormBusinessbuyDeId: nextId(),
        ...line,
        salesBpId: '',
        univalence: '',
        total: '',
        enquiryBpId: '',
        accountPeriod: '',
        qualityAssurance: '',
      })),
    };
  },
  kept,
  complaint,
  answers: {
    /** A supplier gets its id before it is saved: lines name it by that. */
    getNewBpInfo: ({ world: { flows, nextId }, account, query }) => {
      // This comes before `nextId`, so if it throws no id is given out.
      flows.openedFor(account.person, query['pid'], 'bpList');
      return { wFormBusinessbuyBpId: nextId() };
    },
  },
  reply: () => ({
    typeList: named(PURCHASE_TYPES),
    budgetTypeList: named(COST_TYPES),
    preDeliveryList: YES_NO,
  }),
  subject: ({ funnelPartnerName, sumTotal }) => [funnelPartnerName, yuan(sumTotal)],
  moved: fillIn,
  examples: () => [{ form: {}, files: { '需求清单.txt': '型号与数量见询价明细，接受同等配置。' } }],
};
