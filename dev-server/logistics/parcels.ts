import { Refusal } from '../refusal';
import type { StockWorld } from '../stock';
import { linesOf } from './documents';
import type { Parcel, Slip, SlipLine } from './records';

/** What somebody says of a parcel. */
export type ParcelForm = Omit<Parcel, 'id' | 'no' | 'slip' | 'lines' | 'insured'> & {
  /** What travels insured, and what does not, by the document line that it serves. */
  insurance: Map<string, string[]>;
};

const TRANSFER = '11';
const PRODUCTION = '5';
const EXCHANGE = '23';
/** What goes back or is exchanged leaves at once. */
const WHOLE = ['20', '21', '22', '23'];

/** Customers of the online shop pay for their insurance, or don't. */
export const wantsInsurance = ({ document }: Slip): boolean => !!document.orderNo;
/** What is exchanged comes back from the customer. */
export const wantsReturnAddress = ({ type }: Slip): boolean => type === EXCHANGE;

/** What has left the house, the newest first. */
export class Parcels {
  readonly all: Parcel[] = [];
  private lastNo = 7000;

  constructor(
    private readonly nextId: () => number,
    private readonly stock: StockWorld,
  ) {}

  of(slip: Slip): Parcel[] {
    return this.all.filter((parcel) => parcel.slip === slip);
  }

  get(id: unknown): Parcel {
    const parcel = this.all.find((one) => String(one.id) === String(id));
    if (!parcel) throw new Refusal('发货单不存在');
    return parcel;
  }

  /** Sends some lines of a slip that are out of the warehouse. */
  send(slip: Slip, ids: string[], { insurance, ...form }: ParcelForm): Parcel {
    const lines = slip.lines.filter(({ id }) => ids.includes(String(id)));
    if (!lines.length || lines.length !== new Set(ids).size) throw new Refusal('请勾选发货设备!');
    if (lines.some(({ status }) => status !== '2')) throw new Refusal('所选设备未出库或已发货');
    const left = slip.lines.some((line) => line.status === '2' && !lines.includes(line));
    if (left && WHOLE.includes(slip.type))
      throw new Refusal('此类型发货只能全部发货，请选择未发货商品重试！');
    if (!form.address) throw new Refusal('收货地址未填写!');
    if (!form.carrier && slip.type !== PRODUCTION) throw new Refusal('物流公司未填写!');
    if (!form.track) throw new Refusal('跟踪单号未填写!');
    if (wantsReturnAddress(slip) && !form.returnTo) throw new Refusal('退货地址未填写!');
    const peerWarehouse = form.peerWarehouse ?? slip.peerWarehouse;
    if (!peerWarehouse && slip.type === TRANSFER) throw new Refusal('接收库房未填写!');
    const insured = wantsInsurance(slip) ? this.insured(lines, insurance) : [];

    const parcel = {
      ...form,
      peerWarehouse,
      id: this.nextId(),
      no: `FH${form.shipped.slice(2, 10).replaceAll('-', '')}${++this.lastNo}`,
      slip,
      lines,
      insured,
    };
    this.all.unshift(parcel);
    for (const line of lines) line.status = '3';
    if (slip.lines.every(({ status }) => status === '3')) slip.status = '3';
    if (slip.type === TRANSFER) this.arrive(parcel);
    return parcel;
  }

  /** The choices for one document line come in the order of its slip lines. */
  private insured(lines: SlipLine[], insurance: ParcelForm['insurance']): SlipLine[] {
    const choices = new Map([...insurance].map(([id, values]) => [id, [...values]]));
    return lines.filter(({ plan }) => {
      const choice = choices.get(String(plan.for.id))?.shift();
      if (choice !== '0' && choice !== '1') throw new Refusal('报价信息未填写!');
      return choice === '1';
    });
  }

  /** Nobody reports the arrival of a transfer: its parts are in the other warehouse's stock from now on. */
  private arrive({ lines, peerWarehouse, slip: { document } }: Parcel): void {
    const { locators } = peerWarehouse!;
    lines.forEach(({ item }, index) =>
      this.stock.takeBack(item, locators[index % locators.length]),
    );
    const sent = this.all.filter(({ slip }) => slip.document === document);
    const arrived = sent.reduce((sum, parcel) => sum + parcel.lines.length, 0);
    const wanted = linesOf(document.lines).reduce((sum, { qty }) => sum + qty, 0);
    document.inStatus = arrived < wanted ? '1' : '2';
  }
}
