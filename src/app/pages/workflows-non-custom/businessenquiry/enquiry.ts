import { exactSum } from '../../../models/amounts';
import { Code, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';

type Amount = number | string | null;

/** Who acts for which side: sales says what is wanted, purchasing what it costs. */
export const SALES = '0';
export const PURCHASING = '2';
export type Side = typeof SALES | typeof PURCHASING;
export const SIDES: Side[] = [SALES, PURCHASING];

/** The sides for which the user acts, from the rights of the enquiry's columns. */
export const sidesOf = (isEdit: Record<string, boolean>): Side[] =>
  SIDES.filter((side) => isEdit[`bpOwner_${side}`]);

/** A supplier who is asked for a price. */
export interface Supplier {
  wFormBusinessbuyBpId?: Code;
  /** The side that it belongs to, and that alone may change it. */
  bpOwner?: Code;
  bpName?: string;
  /** "Y" when it makes what it sells. */
  former?: string;
  productName?: string;
  contactPeople?: string;
  contactInfo?: string;
  contactAddr?: string;
  description?: string;
  /** What the lines come to that recommend it, and those that buy from it. */
  salesQty?: Amount;
  enquiryQty?: Amount;
  enquiryTotal?: Amount;
}

export interface EnquiryLine {
  productModel?: string;
  productName?: string;
  detailedConfig?: string;
  qty?: Amount;
  /** The supplier whom sales recommends. */
  salesBpId?: Code | null;
  univalence?: Amount;
  total?: Amount;
  /** The supplier whose price is taken. */
  enquiryBpId?: Code | null;
  accountPeriod?: string;
  qualityAssurance?: string;
}

export interface Enquiry {
  wFormBusinessbuyId?: Code;
  type?: string;
  funnelId?: string;
  funnelPartnerName?: string;
  contractBudget?: Amount;
  budgetType?: string;
  preDelivery?: string;
  deliverPeople?: string;
  deliverPhone?: string;
  deliverAddr?: string;
  sumTotal?: Amount;
  expEnquiryDate?: string;
  expDeliverDate?: string;
  reason?: string;
  advice?: string;
  wFormBusinessbuyBpList?: Supplier[];
  wFormBusinessbuyDeList?: EnquiryLine[];
}

/** Whether the user may change a supplier: its own side may. */
export const isOwn = ({ bpOwner }: Supplier, sides: Side[]) =>
  sides.some((side) => same(side, bpOwner));

const names = (line: EnquiryLine, member: 'salesBpId' | 'enquiryBpId', supplier: Supplier) =>
  !same(line[member], '') && same(line[member], supplier.wFormBusinessbuyBpId);

/** Whether some line names the supplier. */
export const isNamed = (supplier: Supplier, lines: EnquiryLine[] | undefined) =>
  linesOf(lines).some(
    (line) => names(line, 'salesBpId', supplier) || names(line, 'enquiryBpId', supplier),
  );

/** Works out again what each supplier gets, and what all of it comes to. */
export function rollUp(enquiry: Enquiry) {
  const lines = linesOf(enquiry.wFormBusinessbuyDeList);
  enquiry.sumTotal = exactSum(lines, 'total');
  for (const supplier of linesOf(enquiry.wFormBusinessbuyBpList)) {
    const bought = lines.filter((line) => names(line, 'enquiryBpId', supplier));
    supplier.salesQty = exactSum(
      lines.filter((line) => names(line, 'salesBpId', supplier)),
      'qty',
    );
    supplier.enquiryQty = exactSum(bought, 'qty');
    supplier.enquiryTotal = exactSum(bought, 'total');
  }
}
