import { NO_PROJECT, type Project } from '../../../company/projects';
import { amount, cents, grouped } from '../../../money';
import { named } from '../../../options';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import type { Fields, RecordFlow } from '../../definition';
import type { FlowInstance } from '../../flow';
import { approvedFlow } from '../../start';
import { APPLICANT, approval } from '../nodes';
import { linesOf, total } from '../projects/shared';
import { enquiry, PURCHASE_TYPES, YES_NO } from './enquiry';

/** The project that the opportunity's customer has with the company. */
function projectOf({ content: { form } }: FlowInstance, { company }: World): Project {
  const { customer, sales } = company.opportunities.find(({ num }) => num === form['funnelId'])!;
  const projects = company.projects.filter(({ num }) => num !== NO_PROJECT);
  const own = projects.filter((project) => project.customer.id === customer.id);
  return own.find((project) => project.sales === sales) ?? own[0] ?? projects[0];
}

/** What is bought, from whom the enquiry has found to be the best. */
function requestLines({ content: { form } }: FlowInstance, world: World): Fields[] {
  const suppliers = linesOf(form, 'wFormBusinessbuyBpList');
  return linesOf(form, 'wFormBusinessbuyDeList').map((line) => {
    const supplier = suppliers.find(
      ({ wFormBusinessbuyBpId }) => String(wFormBusinessbuyBpId) === String(line['enquiryBpId']),
    );
    const { productModel, productName, detailedConfig, univalence, qty } = line;
    return {
      wFormBusinessbuyDeId: world.nextId(),
      productModel,
      productName,
      detailedConfig,
      univalence,
      qty,
      total: line['total'],
      brand: supplier?.['bpName'] ?? '',
      contactInfo: supplier?.['contactInfo'] ?? '',
      accountPeriod: line['accountPeriod'],
      qualityAssurance: line['qualityAssurance'],
      paymentPercentage: '0%',
      pn: '',
      productId: '',
    };
  });
}

function requestRecord(applicant: Person, world: World): Fields {
  const asked = approvedFlow(world, enquiry, applicant);
  const { form } = asked.content;
  const { num } = projectOf(asked, world);
  return {
    type: form['type'],
    projectNum: num,
    contractId: num,
    sumTotal: form['sumTotal'],
    enquiryId: asked.pid,
    reason: form['reason'],
    advice: form['advice'],
    generateRequisitions: '',
    mWarehouseId: '',
    wFormBusinessbuyDeList: requestLines(asked, world),
    wFormBusinessbuyPurList: [],
  };
}

/** Asks to buy what suppliers have been asked about. */
export const purchaseRequest: RecordFlow = {
  id: 51,
  key: 'businessbuy',
  name: '业务类物资服务采购申请流程',
  menu: '采购流程',
  path: 'businessbuy',
  keyField: 'wFormBusinessbuyId',
  keyed: true,
  ownSeeds: true,
  disableFlg: true,
  columns: ['pn', 'purEdit', 'generateRequisitions', 'mWarehouseId'],
  governs: {
    pn: ['wFormBusinessbuyDeList', 'sumTotal'],
    purEdit: ['wFormBusinessbuyPurList'],
  },
  nodes: [
    {
      ...APPLICANT,
      actions: ['save', 'first_submit', 'delete'],
      editable: [],
      hidden: ['pn', 'generateRequisitions', 'mWarehouseId'],
    },
    approval('产品部确认', '产品部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['pn'],
      hidden: ['generateRequisitions', 'mWarehouseId'],
    }),
    approval('采购部采购', '采购部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['purEdit', 'generateRequisitions', 'mWarehouseId'],
    }),
    approval('总经理审批', '总经办', { actions: ['submit', 'back', 'zf', 'close_project'] }),
  ],
  blank: requestRecord,
  reply: (_view, { world: { stock } }) => ({
    typeList: named(PURCHASE_TYPES),
    preDeliveryList: YES_NO,
    mWareHouseList: stock.warehouses.map(({ id, name }) => ({ m_warehouse_id: id, name })),
  }),
  subject: ({ projectNum, sumTotal }) => `${projectNum}，${grouped(sumTotal)}元`,
  settled: (form, _day, { products, stock }) => {
    const goods = products.approved.filter(({ service }) => !service);
    const lines = linesOf(form, 'wFormBusinessbuyDeList');
    return {
      generateRequisitions: 'Y',
      mWarehouseId: stock.warehouses[0].id,
      wFormBusinessbuyDeList: lines.map((line, index) => ({
        ...line,
        pn: goods[index].pn,
        productId: goods[index].id,
      })),
      wFormBusinessbuyPurList: lines.map(
        ({ wFormBusinessbuyDeId, pn, productId, paymentPercentage, ...line }) => line,
      ),
    };
  },
  examples: () => [{ form: {} }],
};

/** What is ordered from one supplier. */
export interface Order {
  /** Its number, by which everybody finds it. */
  cno: string;
  request: FlowInstance;
  supplier: string;
  lines: Fields[];
  money: number;
}

/** The orders that a request comes to: one for each supplier. */
export function ordersOf(request: FlowInstance): Order[] {
  const bought = linesOf(request.content.form, 'wFormBusinessbuyPurList');
  const suppliers = [...new Set(bought.map(({ brand }) => String(brand)))];
  return suppliers.map((supplier, index) => {
    const lines = bought.filter(({ brand }) => String(brand) === supplier);
    const money = cents(total({ lines }, 'lines', 'total'));
    return { cno: `CGD${request.pid}-${index + 1}`, request, supplier, lines, money };
  });
}

export const orderNumbered = (cno: unknown, { flows }: World): Order | undefined => {
  const [, pid] = /^CGD(\d+)-/.exec(String(cno)) ?? [];
  const request = pid ? flows.under(pid) : undefined;
  return request && ordersOf(request).find((order) => order.cno === cno);
};

export const priceOf = ({ qty, univalence }: Fields): number =>
  cents(amount(qty).times(amount(univalence)));
