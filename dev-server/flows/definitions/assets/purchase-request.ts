/*
 * Defines the purchase request flow, in which two generations of records share one definition. The
 * isActiviti field of the form tells them apart and decides which steps apply, which complaints
 * are raised and which fields are filled when a record is settled. Request lines carry the cost,
 * and order lines follow at the ordering step. Example records at the end are built with the same
 * line ids and totals that real ones need.
 */
import { sum, totalComplaint, yuan } from '../../../money';
import { choices, named, textOf } from '../../../options';
import { recordsIn } from '../../../records';
import type { World } from '../../../world';
import { canEdit, type Fields, type RecordFlow } from '../../definition';
import { PAGE_APPLICANT, approval } from '../nodes';
import { numberComplaint } from '../payments/record-number';

/**
 * Also the step to which the general manager's approval can lead back, so the name must match the
 * node's.
 */
export const ENQUIRY = '采购询价';

/** What may be kept has its own number; services and consumables have none. */
export const PURCHASES = choices(['固定资产', '历史请购', '办公用品', '行政服务'], 1);

const OFFICES = choices(['上海总部', '北京分公司', '广州分公司'], 1);

/** Requests and payments of earlier years have other rows, and other columns. */
export const isFormer = ({ isActiviti }: Fields): boolean => isActiviti === 'N';
/**
 * Only an explicit 'N' makes a record a former one; a form without the field, like the first two
 * examples, is current.
 */
export const isCurrent = (form: Fields): boolean => !isFormer(form);

/**
 * Both readers go by the form's field names, whereas nodes and governs use the column names below.
 */
export const requestLines = (form: Fields) => recordsIn(form['wFormFixedassetsDeList']);
export const orderLines = (form: Fields) => recordsIn(form['wFormFixedassetsOrderList']);

/**
 * A column name and not a form field: governs ties it to the request lines and costSum, so the
 * right to edit it covers both.
 */
const LINES = 'aobutTrRemimburMark';
const ORDERS = 'tableOrderMark';

/** What the company needs for itself: requested, enquired about, ordered. */
export const purchaseRequest: RecordFlow = {
  id: 25,
  key: 'fixedassetsapproval',
  name: '行政物资（服务）采购申请',
  menu: '行政流程',
  path: 'fixedassets',
  keyField: 'wformFixedassetId',
  columns: [
    'type',
    'etc_date',
    'receiveby',
    'receivephone',
    'receiveaddr',
    'reason',
    'advice2',
    LINES,
    ORDERS,
    'recordNum',
    'payType',
    'procurement',
    'advice',
    'companyId',
    'kavSum',
    'kavConfigure',
  ],
  governs: {
    advice2: ['advice'],
    [LINES]: ['wFormFixedassetsDeList', 'costSum'],
    [ORDERS]: ['wFormFixedassetsOrderList'],
  },
  nodes: [
    {
      ...PAGE_APPLICANT,
      editable: [
        'type',
        'etc_date',
        'receiveby',
        'receivephone',
        'receiveaddr',
        'reason',
        'advice2',
        LINES,
      ],
    },
    approval('部门经理审批', 'manager'),
    approval('采购部确认', '采购部', {
      when: isFormer,
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['procurement', 'advice', 'companyId', 'kavSum', 'kavConfigure'],
    }),
    approval(ENQUIRY, '采购部', {
      when: isCurrent,
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['advice2', LINES],
    }),
    approval('总经理审批', '总经办', {
      when: isCurrent,
      actions: ['submit', 'tocg', 'back', 'zf'],
      leads: { 6: ENQUIRY },
    }),
    approval('采购下单', '采购部', {
      when: isCurrent,
      actions: ['save', 'submit', 'zf'],
      editable: [ORDERS],
    }),
    approval('各地财务复审', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['recordNum'],
    }),
  ],
  // isActiviti is set at once, and reply hands it to the page.
  blank: ({ name }) => ({
    isActiviti: 'Y',
    type: '',
    costSum: 0,
    etc_date: '',
    receiveby: name,
    receivephone: '',
    receiveaddr: '',
    reason: '',
    advice: '',
    wFormFixedassetsDeList: [],
    wFormFixedassetsOrderList: [],
    record_num: '',
  }),
  // Orders name the line that they are for.
  kept: (posted, world) => ({
    ...posted,
    ...(Array.isArray(posted['wFormFixedassetsDeList']) && {
      wFormFixedassetsDeList: requestLines(posted).map((line) => ({
        ...line,
        wformFixedassetDeId: line['wformFixedassetDeId'] || world.nextId(),
      })),
    }),
  }),
  reply: ({ instance: { content } }) => ({
    isActiviti: content.form['isActiviti'],
    typeList: named(PURCHASES),
    horgInfos: named(OFFICES),
  }),
  // A form without lines yields undefined for the name instead of failing.
  subject: (form) => [requestLines(form)[0]?.['assetName'], yuan(form['costSum'])],
  complaint: (form, view) => {
    const { node } = view;
    // Former records have no type to choose, so they skip this check.
    if (isCurrent(form) && !textOf(PURCHASES, form['type'])) return '请选择采购类型!';
    if (!requestLines(form).length) return '请增加请购明细信息!';
    // Orders are demanded just where they can be edited; at earlier steps an empty list is normal.
    if (canEdit(node, ORDERS, form) && !orderLines(form).length) return '请增加订单明细信息!';
    const totals = requestLines(form).map(({ total }) => total);
    // Totals are compared with costSum only where the lines can be changed. The record number is
    // checked when the totals raise no complaint.
    return (
      (canEdit(node, LINES, form) ? totalComplaint(totals, form['costSum']) : undefined) ??
      numberComplaint(form, view, 'recordNum', 'record_num')
    );
  },
  // A current record gets one order for each request line. A former one gets the procurement
  // fields instead, with kavSum equal to its whole cost.
  settled: (form, _day, { flows }) => ({
    record_num: flows.recordNumber(25),
    ...(isCurrent(form)
      ? { wFormFixedassetsOrderList: requestLines(form).map(order) }
      : { procurement: '2', companyId: '1', kavSum: form['costSum'], kavConfigure: '按请购配置' }),
  }),
  examples: (day, world) => [desks(day, world), cleaning(day, world), former(day, world)],
};

/** Everything is ordered as it was requested. */
const order = ({ contactInfo, ...line }: Fields): Fields => ({
  ...line,
  paymentPercentage: '0',
  description: '含送货安装',
});

/**
 * Price and quantity are text, as in a form, and linesOf converts them for the total.
 */
type Line = [specifications: string, assetName: string, univalence: string, qty: string];

/**
 * The shared details are spread last, so a key in them would override the line's own value, total
 * included.
 */
const linesOf = (world: World, lines: Line[], more: Fields) => {
  const wFormFixedassetsDeList = lines.map(([specifications, assetName, univalence, qty]) => ({
    wformFixedassetDeId: world.nextId(),
    specifications,
    assetName,
    univalence,
    qty,
    total: Number(univalence) * Number(qty),
    ...more,
  }));
  const totals = wFormFixedassetsDeList.map(({ total }) => total);
  // For the desks, 1860 × 6 = 11160 and 899.5 × 6 = 5397, which makes a costSum of 16557. It must
  // agree with the lines, since complaint compares the two.
  return { wFormFixedassetsDeList, costSum: sum(totals).toNumber() };
};

/**
 * Counts days from a base day; the former request passes -20 for a purchase in the past.
 */
type Day = (days: number) => string;

const desks = (day: Day, world: World) => ({
  form: {
    type: '1',
    etc_date: `${day(20)} 00:00:00`,
    receiveby: '王芳',
    receivephone: '13800136688',
    receiveaddr: '上海市浦东新区张江路688号3楼',
    reason: '三楼新增六个工位，下月初新同事入职。',
    advice: '与二楼现有桌椅同款，便于统一维护。',
    ...linesOf(
      world,
      [
        ['SD-1600 胡桃色', '升降办公桌', '1860', '6'],
        ['EC-200 网布', '人体工学椅', '899.5', '6'],
      ],
      {
        detailedConfig: '宽1.6米，双电机，带线槽',
        brand: world.company.suppliers[2].name,
        contactInfo: '刘经理 13900139911',
        accountPeriod: '到货后30天',
        qualityAssurance: '三年',
      },
    ),
  },
});

/**
 * Type '4' is a service, with a single line of quantity 1, so costSum is simply 7200.
 */
const cleaning = (day: Day, world: World) => ({
  form: {
    type: '4',
    etc_date: `${day(10)} 00:00:00`,
    receiveby: '李娜',
    receivephone: '13800136677',
    receiveaddr: '上海市浦东新区张江路688号',
    reason: '机房年度深度清洁。',
    advice: '选择有机房保洁资质的供应商。',
    ...linesOf(world, [['年度', '机房清洁服务', '7200', '1']], {
      detailedConfig: '含地板下清洁与静电检测',
      brand: world.company.suppliers[5].name,
      contactInfo: '021-50801234',
      accountPeriod: '月结',
      qualityAssurance: '一个月',
    }),
  },
});

/**
 * The 'N' sends this record down the former branch: two printers at 3299 give 6598, which settled
 * copies to kavSum.
 */
const former = (day: Day, world: World) => ({
  form: {
    isActiviti: 'N',
    advice: '由总部统一采购，价格更优。',
    ...linesOf(world, [['M428fdw', '激光打印机', '3299', '2']], {
      brand: '惠印',
      purchaseDate: day(-20),
      reason: '旧打印机报废',
      information: '双面打印，带网络接口',
      paymentPercentage: '0',
    }),
  },
});
