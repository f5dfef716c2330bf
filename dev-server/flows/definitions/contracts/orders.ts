/*
 * Works out orders from a purchase request whenever they are needed instead of storing them.
 * `ordersOf` groups the bought lines by supplier, and `orderNumbered` gets back to an order by
 * taking the request's pid from its number and grouping again. `orderLines` and `comparison` start
 * from such a number, and `comparison` goes on to the enquiry that the request names.
 * `contractsOf` searches the flows for contracts that point back to a request.
 */
import { cents, grouped, sum } from '../../../money';
import type { World } from '../../../world';
import type { Fields, FlowCall } from '../../definition';
import { currentNode, isClaimed, toId, type FlowInstance } from '../../flow';
import { linesOf } from '../projects/shared';
import { enquiry } from './enquiry';

/** What is ordered from one supplier. */
export interface Order {
  /** Its number, by which everybody finds it. */
  cno: string;
  request: FlowInstance;
  supplier: string;
  /**
   * These are the line objects of the request's form, not copies.
   */
  lines: Fields[];
  money: number;
}

/** The orders that a request comes to: one for each supplier. */
export function ordersOf(request: FlowInstance): Order[] {
  const bought = linesOf(request.content.form, 'wFormBusinessbuyPurList');
  // A `Set` keeps the order of first appearance, and the numbers depend on it. For a request with
  // pid 5012 and lines of A, B and A, supplier A gets CGD5012-1 with two lines and B gets
  // CGD5012-2. Lines in another order could give a supplier another number.
  const suppliers = [...new Set(bought.map(({ brand }) => String(brand)))];
  return suppliers.map((supplier, index) => {
    const lines = bought.filter(({ brand }) => String(brand) === supplier);
    const money = cents(sum(lines.map(({ total }) => total)));
    return { cno: `CGD${request.pid}-${index + 1}`, request, supplier, lines, money };
  });
}

function orderNumbered(cno: unknown, { flows }: World): Order | undefined {
  // Text that does not fit the pattern leaves `pid` undefined, and no order is found.
  const [, pid] = /^CGD(\d+)-/.exec(String(cno)) ?? [];
  const request = pid ? flows.under(pid) : undefined;
  // The whole number has to match, not only the pid: CGD5012-9 finds nothing where the request
  // comes to two orders.
  return request && ordersOf(request).find((order) => order.cno === cno);
}

/** What was ordered, line by line. */
export const orderLines = ({ world, query }: FlowCall) =>
  (orderNumbered(query['ids'], world)?.lines ?? []).map((line) => ({
    m_product_name: line['productModel'],
    product_description: `${line['productName']}，${line['detailedConfig']}`,
    qty: line['qty'],
    in_qty_finished: 0,
    qualitname: '全新',
    warranty_duration: `${line['qualityAssurance']}个月`,
    price: line['univalence'],
    total_price: line['total'],
    description: `账期${line['accountPeriod']}天`,
  }));

/** What each supplier of the enquiry behind an order was asked for, and what it got. */
export function comparison({ world, query }: FlowCall) {
  const order = orderNumbered(query['ids'], world);
  const asked = order && world.flows.under(order.request.content.form['enquiryId']);
  // An unknown order ends here too, as does an `enquiryId` that leads to a flow of another kind.
  if (asked?.definition !== enquiry) return { result: 0, msg: '该采购单没有询价' };
  const { form } = asked.content;
  const suppliers = linesOf(form, 'wFormBusinessbuyBpList');
  const cells = (texts: unknown[]) => texts.map((name) => ({ name: String(name) }));
  const offer = (line: Fields, id: unknown) => {
    // The confirmed supplier is tested first, so one that was also recommended shows its price and
    // not 推荐.
    if (String(line['enquiryBpId']) === String(id)) return `¥${grouped(line['univalence'])}`;
    return String(line['salesBpId']) === String(id) ? '推荐' : '—';
  };
  // Every row has two cells of its own and then one for each supplier, in the order of
  // `suppliers`, which keeps the columns under their heads. The last row therefore has an empty
  // cell for the quantity.
  return {
    result: 1,
    data: {
      head: cells(['产品', '数量', ...suppliers.map(({ bpName }) => bpName)]),
      rows: [
        ...linesOf(form, 'wFormBusinessbuyDeList').map((line) =>
          cells([
            line['productName'],
            line['qty'],
            ...suppliers.map(({ wFormBusinessbuyBpId: id }) => offer(line, id)),
          ]),
        ),
        cells(['合计', '', ...suppliers.map(({ enquiryTotal }) => `¥${grouped(enquiryTotal)}`)]),
      ],
    },
  };
}

/** The contracts that were made of a request, as soon as they are on their way. */
export const contractsOf = ({ world: { flows }, query }: FlowCall) =>
  [...flows.instances.values()]
    .filter(
      (flow) =>
        // A request that is not saved yet has none.
        !!toId(query['w_flow_instanceid']) &&
        flow.definition.key === 'contractpur' &&
        toId(flow.content.form['request_no']) === toId(query['w_flow_instanceid']) &&
        isClaimed(flow),
    )
    .map((flow) => ({
      id: flow.pid,
      w_flow_instance_id: flow.id,
      project_num: flow.content.form['n_contract_name'],
      n_contract_num: flow.content.form['n_contract_num'],
      money: flow.content.form['contract_money'],
      payDate: flow.entries[0].accepted.slice(0, 10),
      type: flow.ended || '审批中',
      context: currentNode(flow),
    }));
