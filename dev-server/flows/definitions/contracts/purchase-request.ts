/*
 * Turns an approved enquiry into a request to buy. requestRecord copies the enquiry's lines and
 * joins each to its chosen supplier. Two nodes then add to the form: at CHOOSING each line gets a
 * product, and at ORDERING purchasing decides on a warehouse and writes a list of its own. What a
 * page posts goes through kept and is checked by complaint, while fillIn writes the same fields
 * when a flow is approved with them still empty.
 */
import { NO_PROJECT, type Project } from '../../../company/projects';
import { amount, cents, yuan } from '../../../money';
import { named } from '../../../options';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import { APPROVE, type Fields, type RecordFlow, type Step } from '../../definition';
import type { FlowInstance, FlowView } from '../../flow';
import { approvedFlow } from '../../start';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { linesOf } from '../projects/shared';
import { enquiry, PURCHASE_TYPES, YES_NO } from './enquiry';
import { firstMissing } from './missing';
import { contractsOf } from './orders';

/**
 * These names are how fillIn, complaint and the seeding recognise a node, so the node list must be
 * built from the same constants.
 */
export const CHOOSING = '产品部确认';
export const ORDERING = '采购部采购';

/** The project that the opportunity's customer has with the company. */
function projectOf({ content: { form } }: FlowInstance, { company }: World): Project {
  // The enquiry's funnelId must name a known opportunity; the "!" depends on it.
  const { customer, sales } = company.opportunities.find(({ num }) => num === form['funnelId'])!;
  const projects = company.projects.filter(({ num }) => num !== NO_PROJECT);
  const own = projects.filter((project) => project.customer.id === customer.id);
  // Customer and salesperson together are the best match. If a customer's first project was sold
  // by somebody else and the second by this opportunity's salesperson, the second is taken.
  // Without such a match any project of the customer does, and after that the first real project,
  // so a number can be given even for a customer without projects.
  return own.find((project) => project.sales === sales) ?? own[0] ?? projects[0];
}

/** What is bought, from whom the enquiry has found to be the best. */
function requestLines({ content: { form } }: FlowInstance, world: World): Fields[] {
  // Each line names its supplier by id in enquiryBpId. Both ids are compared as text, so a number
  // matches the same digits in a string. A line whose supplier is not found keeps an empty brand
  // and contact.
  const suppliers = linesOf(form, 'wFormBusinessbuyBpList');
  return linesOf(form, 'wFormBusinessbuyDeList').map((line) => {
    const supplier = suppliers.find(
      ({ wFormBusinessbuyBpId }) => String(wFormBusinessbuyBpId) === String(line['enquiryBpId']),
    );
    // Fields are picked one by one and the line gets a fresh id, which kept later uses to pair
    // posted lines with held ones.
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
  // The request stores only the project's number; the purchase contract later looks the project up
  // again by projectNum.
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

/** Where nobody typed it, as in flows that the servers start with. */
function fillIn(
  { content: { form } }: FlowInstance,
  { node, oper }: Step,
  { products, stock }: World,
): void {
  const lines = linesOf(form, 'wFormBusinessbuyDeList');
  // Only an approval fills anything in; sending back or saving leaves the form as it is.
  if (oper !== APPROVE) return;
  // The first line stands for all: if it has a product, somebody has chosen and nothing is
  // overwritten.
  if (node === CHOOSING && !lines[0]?.['productId']) {
    const goods = products.approved.filter(({ service }) => !service);
    // Lines and goods are paired by position, the first line with the first approved product that
    // is no service, so there must be at least as many such products as lines.
    form['wFormBusinessbuyDeList'] = lines.map((line, index) => {
      const { pn, id: productId } = goods[index];
      return { ...line, pn, productId };
    });
  }
  // Purchasing's list starts as a copy of the requested lines without their id, product and
  // payment share. It is written only while the list is empty, so typed rows survive.
  if (node === ORDERING && !linesOf(form, 'wFormBusinessbuyPurList').length)
    Object.assign(form, {
      generateRequisitions: 'Y',
      mWarehouseId: stock.warehouses[0].id,
      wFormBusinessbuyPurList: lines.map(
        ({ wFormBusinessbuyDeId, pn, productId, paymentPercentage, ...line }) => line,
      ),
    });
}

/** Of the lines, product people choose the product, and purchasing writes its own. */
function kept(posted: Fields, { flows, products, nextId }: World): Fields {
  // A request that is not held yet has no lines to keep, hence the empty form.
  const held = flows.under(posted['wFormBusinessbuyId'])?.content.form ?? {};
  const { generateRequisitions, mWarehouseId } = posted;
  // Requested lines are rebuilt from the held form, so a changed price or quantity in the post has
  // no effect on them. Purchasing's lines are taken as posted, except that a missing id is given
  // and the total is worked out again: 3 at 120.50 make 361.50, whatever total was sent.
  return {
    generateRequisitions,
    mWarehouseId,
    wFormBusinessbuyDeList: linesOf(held, 'wFormBusinessbuyDeList').map((line) => {
      const sent = linesOf(posted, 'wFormBusinessbuyDeList').find(
        ({ wFormBusinessbuyDeId }) => wFormBusinessbuyDeId === line['wFormBusinessbuyDeId'],
      );
      // Only the product's id is read from the post; its pn comes from the product itself. An
      // unknown id empties both, which complaint then reports at CHOOSING.
      const chosen = products.find(sent?.['productId']);
      return { ...line, pn: chosen?.pn ?? '', productId: chosen?.id ?? '' };
    }),
    wFormBusinessbuyPurList: linesOf(posted, 'wFormBusinessbuyPurList').map((line) => ({
      ...line,
      wFormBusinessbuyPurId: line['wFormBusinessbuyPurId'] || nextId(),
      total: cents(amount(line['qty']).times(amount(line['univalence']))),
    })),
  };
}

function complaint(form: Fields, { node }: FlowView, { stock }: World): string | undefined {
  if (node.name === CHOOSING)
    return firstMissing(linesOf(form, 'wFormBusinessbuyDeList'), {
      productId: '请选择明细中的采购产品名!',
    });
  // Beyond this point only purchasing's node is checked; the others have nothing to fill in.
  if (node.name !== ORDERING) return undefined;
  const { generateRequisitions, mWarehouseId } = form;
  if (!YES_NO.some(({ value }) => value === generateRequisitions)) return '请选择是否生成请购单!';
  const warehouse = stock.warehouses.some(({ id }) => String(id) === String(mWarehouseId));
  // A warehouse is demanded only when a requisition is to be generated; otherwise the field may
  // stay empty.
  if (generateRequisitions === 'Y' && !warehouse) return '请选择本地库房!';
  const orders = linesOf(form, 'wFormBusinessbuyPurList');
  if (!orders.length) return '请增加采购明细!';
  return firstMissing(orders, {
    productName: '请输入描述!',
    brand: '请输入推荐供应商!',
    total: '请输入采购单价!',
  });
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
  nodes: filledLater(
    { generateRequisitions: 'generateRequisitions', mWarehouseId: 'mWarehouseId' },
    [
      { ...PAGE_APPLICANT, editable: [] },
      approval(CHOOSING, '产品部', { actions: ['save', 'submit', 'back', 'zf'], editable: ['pn'] }),
      approval(ORDERING, '采购部', {
        actions: ['save', 'submit', 'back', 'zf'],
        editable: ['purEdit', 'generateRequisitions', 'mWarehouseId'],
      }),
      approval('总经理审批', '总经办', { actions: ['submit', 'back', 'zf', 'close_project'] }),
    ],
  ),
  blank: requestRecord,
  kept,
  complaint,
  answers: { contractpurInfoByBusinessbuyId: contractsOf },
  // Gives the page the choices for its selects. The warehouse's id is renamed to m_warehouse_id
  // for it.
  reply: (_view, { world: { stock } }) => ({
    typeList: named(PURCHASE_TYPES),
    preDeliveryList: YES_NO,
    mWareHouseList: stock.warehouses.map(({ id, name }) => ({ m_warehouse_id: id, name })),
  }),
  subject: ({ projectNum, sumTotal }) => [projectNum, yuan(sumTotal)],
  moved: fillIn,
  // An empty form is enough, since requestRecord derives the fields from an enquiry.
  examples: () => [{ form: {} }],
};
