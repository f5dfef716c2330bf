import { Code } from '../../../models/codes';
import { ZudePartInfo } from '../../../models/service/part';

/** What a return type asks for. */
interface ReturnType {
  /** Also for parts with others inside them. */
  whole?: true;
  /** What its choice says of the returned part: that it is the one picked up, or that nothing is known of it. */
  sets?: 'received' | 'nothing';
  typedSn?: true;
  needsPart?: true;
}

/** By the server's ids. Any other type asks for nothing. */
const RETURN_TYPES: Record<Code, ReturnType> = {
  100342: { whole: true, sets: 'received', needsPart: true },
  100343: { whole: true, sets: 'nothing', typedSn: true, needsPart: true },
  100344: { whole: true, sets: 'received', needsPart: true },
  // The customer keeps it for the time being.
  100345: { typedSn: true, needsPart: true },
  100346: { whole: true, sets: 'nothing' },
  100682: { sets: 'received', needsPart: true },
  // Lent for a short time and damaged.
  100683: { typedSn: true, needsPart: true },
  101022: { sets: 'nothing', typedSn: true },
};

const typeOf = ({ returnTypeId }: ZudePartInfo): ReturnType =>
  RETURN_TYPES[returnTypeId ?? ''] ?? {};

export const isOffered = (id: Code, { partInfo }: ZudePartInfo) =>
  !partInfo?.length || !!RETURN_TYPES[id]?.whole;

export const takesSn = (part: ZudePartInfo) => !!typeOf(part).typedSn;

export const needsPart = (part: ZudePartInfo) => !!typeOf(part).needsPart;

export function chooseType(part: ZudePartInfo, returnTypeId: Code) {
  part.returnTypeId = returnTypeId;
  const { sets } = typeOf(part);
  if (!sets) return;
  const received = sets === 'received';
  part.part_returned = received ? part.part_received : '';
  part.part_returned_sn = received ? part.part_received_sn : '';
  part.rtn_product_id = received ? part.rec_product_id : '';
}

/** Why the part can't be returned yet. */
export function missingOf(part: ZudePartInfo) {
  if (!part.returnTypeId) return '请选择预返件类型';
  if (!needsPart(part)) return '';
  if (!part.part_returned) return '没有填写预返件PN';
  return part.part_returned_sn ? '' : '没有填写预返件SN';
}
