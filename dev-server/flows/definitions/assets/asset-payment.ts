/*
 * Defines the flow that pays for approved purchase requests, and finds or makes such requests for
 * seeding. A new record collects the applicant's unpaid requests of one type and keeps their keys
 * in `requests`. Those keys carry everything that follows: the complaint checks that the requests
 * are approved, the claim that no other flow pays for them, and the final approval marks their
 * order lines as paid. Whether a request is paid is worked out each time from the payment flows,
 * not read from the request.
 */
import { departmentOf, divisions } from '../../../company/units';
import { sum, yuan } from '../../../money';
import { choices, named, textOf } from '../../../options';
import { recordsIn } from '../../../records';
import { Refusal } from '../../../refusal';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import { APPROVE, END, type Fields, type RecordFlow } from '../../definition';
import { isClaimed, latest, toId, type FlowInstance } from '../../flow';
import { flowTitle } from '../../inbox';
import { startFlow } from '../../start';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { numberComplaint } from '../payments/record-number';
import {
  isCurrent,
  orderLines,
  purchaseRequest,
  PURCHASES,
  requestLines,
} from './purchase-request';

/**
 * Names the node and is compared in the complaint, so both have to use this constant.
 */
const NUMBERING = '行政填写资产编号';

const PAY_TYPES = choices(['银行转账', '支票', '现金'], 1);
const INVOICES = choices(['随单据提供', '付款后提供', '无发票'], 1);
const ATTRIBUTES = choices(['办公家具', '办公设备', '电子设备'], 1);

const paidLines = (form: Fields) => recordsIn(form['wFormFixedassetsPayDes']);

/** Keys of the requests that a payment is for. */
const paidRequests = (form: Fields) => [form['requests'] ?? []].flat().map(toId);

/**
 * The stored type is a code; it is turned into its text first and compared by that. Only these two
 * types get asset numbers.
 */
const hasNumbers = ({ type }: Fields): boolean =>
  ['固定资产', '历史请购'].includes(textOf(PURCHASES, type));

/** Another payment is on its way for it, or has been made. */
const isPaid = ({ flows }: World, request: number, but?: FlowInstance): boolean =>
  [...flows.instances.values()].some(
    (flow) =>
      flow.definition === assetPayment &&
      flow.id !== but?.id &&
      isClaimed(flow) &&
      paidRequests(flow.content.form).includes(request),
  );

/**
 * Only requests that ended in approval count; running ones and those that ended otherwise are left
 * out. People are compared by id, not as objects.
 */
const approvedRequests = ({ flows }: World, { h_people_id }: Person): FlowInstance[] =>
  [...flows.instances.values()].filter(
    ({ definition, applicant, ended }) =>
      definition === purchaseRequest && applicant.h_people_id === h_people_id && ended === END,
  );

/**
 * Keeps to one layout at a time, since the two keep their lines in different places. Payments
 * refer to requests by `pid`, so that is what has to be looked up, not the id of the flow.
 */
const openRequests = (world: World, applicant: Person, isActiviti: string): FlowInstance[] =>
  approvedRequests(world, applicant).filter(
    ({ pid, content }) => content.form['isActiviti'] === isActiviti && !isPaid(world, pid),
  );

/** What is ordered of one kind is paid together. */
function paymentOf(requests: FlowInstance[], { company, nextId }: World): Fields {
  // The first request decides. Without requests the type is empty, nothing is collected, and the
  // complaint stops such a record later.
  const type = requests[0]?.content.form['type'] ?? '';
  // With requests of the types 1, 2 and 1, this takes the first and the third; the second stays
  // open for a payment of its own.
  const together = requests.filter(({ content }) => content.form['type'] === type);
  // Today's layout pays what was ordered, the former one what was requested. Each line draws two
  // ids: if they are 501 and 502, its key is 501 and its invoice number "31000502".
  const wFormFixedassetsPayDes = together.flatMap(({ applicant, content: { form } }) =>
    (isCurrent(form) ? orderLines(form) : requestLines(form)).map((line): Fields => ({
      wformFixedassetPayDeId: nextId(),
      productModel: line['specifications'],
      productName: line['assetName'],
      attribute: '1',
      fixeNumber: '',
      serialNumber: '',
      deptId: departmentOf(applicant).division_id,
      invoiceNumber: String(31000000 + nextId()),
      qty: line['qty'],
      price: line['univalence'],
      univalence: line['univalence'],
      accountPeriod: line['accountPeriod'],
      subTotal: line['total'],
    })),
  );
  // The first order line stands for all of them: its brand is looked up among the payees by exact
  // name. If there is no match, payee and bank stay empty.
  const [order] = together.flatMap(({ content }) => orderLines(content.form));
  const supplier = company.payees.find(({ name }) => name === order?.['brand']);
  return {
    requests: together.map(({ pid }) => pid),
    type,
    costSum: sum(wFormFixedassetsPayDes.map(({ subTotal }) => subTotal)).toNumber(),
    payAim: supplier?.name ?? '',
    bankName: supplier?.bank ?? '',
    bankNo: supplier?.account ?? '',
    wFormFixedassetsPayDes,
  };
}

/** Pays for what was requested and ordered. Whatever the company keeps gets its asset number on the way. */
export const assetPayment: RecordFlow = {
  id: 27,
  key: 'fixedassetsapprovalpay',
  name: '行政物资（服务）采购付款',
  menu: '行政流程',
  path: 'fixedassetspay',
  keyField: 'wformFixedassetPayId',
  keyed: true,
  ownSeeds: true,
  columns: [
    'fixedassets_type_name',
    'costSum',
    'iscurrentuser',
    'selectPayAim',
    'bankname',
    'bankno',
    'payType',
    'invoice_title',
    'invoice',
    'payDescription',
    'aobutTrRemimburMark',
    'recordNum',
    'enableIsPersonal',
    'payAim',
    'bankName',
    'bankNo',
    'RECORD_NUM',
  ],
  governs: {
    iscurrentuser: ['isPersonal', 'cbPartnerId', 'cbankeListId'],
    selectPayAim: ['payAim'],
    aobutTrRemimburMark: ['wFormFixedassetsPayDes'],
  },
  nodes: filledLater({ recordNum: 'record_num', RECORD_NUM: 'record_num' }, [
    {
      ...PAGE_APPLICANT,
      editable: [
        'iscurrentuser',
        'selectPayAim',
        'bankname',
        'bankno',
        'bankName',
        'bankNo',
        'payType',
        'invoice_title',
        'invoice',
        'payDescription',
      ],
    },
    approval('部门经理审批', 'manager'),
    approval(NUMBERING, '人力资源部', {
      // Numbers are given only in today's layout and only for types that have them; other payments
      // pass this node over.
      when: (form) => isCurrent(form) && hasNumbers(form),
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['aobutTrRemimburMark'],
    }),
    approval('各地财务复审', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['recordNum', 'RECORD_NUM'],
    }),
  ]),
  // Collects requests of today's layout only. Filling a new form reserves nothing, so two drafts
  // can name the same request until the claim decides.
  blank: (applicant, world) => ({
    isActiviti: 'Y',
    isPersonal: 'N',
    payType: '',
    invoice_title: '',
    invoice: '',
    payDescription: '',
    record_num: null,
    ...paymentOf(openRequests(world, applicant, 'Y'), world),
  }),
  reply: ({ instance: { content } }, { world }) => {
    const { form } = content;
    // Keys that lead to no flow are left out, so the links hold existing requests only.
    const requests = paidRequests(form)
      .map((pid) => world.flows.under(pid))
      .filter((flow) => !!flow)
      .map((flow) => ({
        w_flow_instance_id: flow.id,
        w_flow_noteoper_id: latest(flow).id,
        title: flowTitle(world, flow),
      }));
    // The requests go under a different member for each layout; the other one is missing from the
    // reply.
    return {
      isActiviti: form['isActiviti'],
      [isCurrent(form) ? 'fixedassets2' : 'fixedassets']: requests,
      fixedassetsType: textOf(PURCHASES, form['type']),
      payTypes: named(PAY_TYPES),
      invoiceStatus: named(INVOICES),
      assetAttributes: named(ATTRIBUTES),
      horgInfos: divisions.map(({ id: h_org_id, name }) => ({ h_org_id, name })),
    };
  },
  subject: ({ payAim, costSum }) => [payAim, yuan(costSum)],
  complaint: (form, view, world) => {
    // Asks for all approved requests, paid ones included, because the claim deals with those that
    // are paid elsewhere.
    const approved = approvedRequests(world, view.instance.applicant).map(({ pid }) => pid);
    const requests = paidRequests(form);
    // An empty list needs its own test, since `every` is true for it.
    if (!requests.length || !requests.every((pid) => approved.includes(pid)))
      return '没有已批准且未付款的采购申请';
    if (!form['payAim']) return '请填写付款对象!';
    // Asset numbers are demanded only at the node that enters them; the nodes before it let the
    // lines pass without.
    if (view.node.name === NUMBERING && !paidLines(form).every(({ fixeNumber }) => fixeNumber))
      return '请填写资产编号！';
    return numberComplaint(form, view, 'recordNum', 'record_num');
  },
  // The flow itself is left out of the search; otherwise it could find its own requests and refuse
  // itself.
  claim: (flow, world) => {
    if (paidRequests(flow.content.form).some((pid) => isPaid(world, pid, flow)))
      throw new Refusal('关联的采购申请已在其他流程中付款');
  },
  // Relies on the complaint having made sure that each key belongs to an approved request, so the
  // lookup isn't checked again. The change goes to the lines of the request, not to those of the
  // payment.
  approved: ({ content: { form } }, { flows }) => {
    for (const pid of paidRequests(form))
      for (const line of orderLines(flows.under(pid)!.content.form))
        line['paymentPercentage'] = '100';
  },
  // Numbers every line by its key and its place in the payment: the first line with key 501
  // becomes "ZC-501-1".
  settled: (form, _day, { flows }) => ({
    record_num: flows.recordNumber(25),
    wFormFixedassetsPayDes: paidLines(form).map((line, index) => ({
      ...line,
      fixeNumber: `ZC-${toId(line['wformFixedassetPayDeId'])}-${index + 1}`,
    })),
  }),
  // One example for each layout. Building them can start and approve new requests in the world, so
  // it isn't free of side effects.
  examples: (_day, world, applicant) => {
    const common = {
      isPersonal: 'N',
      payType: '1',
      invoice: '1',
      payDescription: '货已验收，请按合同账期付款。',
    };
    return [
      {
        form: {
          ...paymentOf([requestToPay(world, applicant, 'Y')], world),
          ...common,
          invoice_title: '0',
        },
      },
      {
        form: {
          isActiviti: 'N',
          ...paymentOf([requestToPay(world, applicant, 'N')], world),
          ...common,
          payAim: '上海优印图文有限公司',
          bankName: '工商银行上海高新支行',
          bankNo: '6271100056290',
        },
      },
    ];
  },
};

/** An approved request that nobody has paid, of today's layout ("Y") or the former one. */
export function requestToPay(world: World, applicant: Person, isActiviti: 'Y' | 'N'): FlowInstance {
  // Takes an open request where there is one, so a new one is made only when the applicant has
  // none left to pay.
  const [open] = openRequests(world, applicant, isActiviti);
  if (open) return open;
  const { flows } = world;
  // Position among the examples of the purchase request: 0 is used for today's layout, 2 for the
  // former.
  const example = isActiviti === 'Y' ? 0 : 2;
  const request = startFlow(world, { definition: purchaseRequest, applicant, example });
  // The day function returns an empty text, so any date taken from it stays blank.
  const settled = purchaseRequest.settled!(request.content.form, () => '', world);
  // Has to come before the loop, which only approves and enters nothing on the way.
  Object.assign(request.content.form, settled);
  // Approves in the name of every node until the flow has ended, which makes the request count as
  // approved.
  while (!request.ended) flows.move(request, APPROVE, '同意');
  return request;
}
