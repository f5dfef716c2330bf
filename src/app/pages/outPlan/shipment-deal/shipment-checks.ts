import { Check } from '../../../models/checks';
import { Code, same } from '../../../models/codes';
import { SETTINGS } from '../../../settings';
import { SlipLine } from '../slip-lines';
import { TreeNode } from '../../../lists/tree';

/** What is said of a parcel before it leaves. */
export interface ShipmentForm {
  /** A code of `deliveryDocTypeArray`. */
  doc_type: Code;
  adr: string;
  /** The carrier's name and id; both are 0 for what no carrier takes. */
  shipper: Code;
  hid: Code;
  shipdate: string;
  trackno: string;
  received: string;
  showReturnAddr: boolean;
  return_address: string;
  /** Each part has to say whether it travels insured. */
  isBj: boolean;
  lines: TreeNode<SlipLine>[];
}

const { express, withoutNumber, other } = SETTINGS.carriers;

const EXPRESS_NUMBER = /^SF[\d-]{13,32}$|^[\d-]{12,32}$/;
const ANY_NUMBER = /^[a-zA-Z\d_-]{1,32}$/;

/** What goes back or is exchanged leaves as a whole. */
const WHOLE = [20, 21, 22, 23];

const isOut = ({ status }: SlipLine) => same(status, 2);
const isExpress = ({ hid }: ShipmentForm) => same(hid, express);
const isNumbered = ({ shipper, hid }: ShipmentForm) =>
  shipper !== other && !same(hid, 0) && !same(hid, withoutNumber);

/** Only what is out of the warehouse can leave; marks of other lines count for nothing. */
export const shippedLines = ({ lines }: Pick<ShipmentForm, 'lines'>) =>
  lines.filter((line) => line.check && isOut(line));

/** In the order in which they are told. */
export const SHIPMENT_CHECKS: Check<ShipmentForm>[] = [
  [(form) => !isExpress(form) || form.received, '接收人未填写！'],
  ['adr', '收货地址未填写!'],
  [({ shipper }) => shipper !== '', '物流公司未填写!'],
  ['shipdate', '发货日期未填写!'],
  ['trackno', '跟踪单号未填写!'],
  [({ showReturnAddr, return_address }) => !showReturnAddr || return_address, '退货地址未填写!'],
  [
    (form) => !isExpress(form) || !isNumbered(form) || EXPRESS_NUMBER.test(form.trackno),
    '跟踪单号必须为数字或横杠[12至32位],或者SF开头加数字或横杠[13至32位]!',
  ],
  [
    (form) => isExpress(form) || !isNumbered(form) || ANY_NUMBER.test(form.trackno),
    '跟踪单号必须为数字,字母及横杠[1至32位]!',
  ],
  [(form) => !form.isBj || shippedLines(form).every(({ ISBJ }) => ISBJ), '报价信息未填写!'],
  [(form) => shippedLines(form).length, '请勾选发货设备!'],
  [
    (form) =>
      !WHOLE.some((type) => same(type, form.doc_type)) ||
      shippedLines(form).length === form.lines.filter(isOut).length,
    '此类型发货只能全部发货，请选择未发货商品重试！',
  ],
];
