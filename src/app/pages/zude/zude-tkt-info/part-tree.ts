import { TreeLayout, TreeNode } from '../../../lists/tree';
import { same } from '../../../models/codes';
import { KEPT_BY_CUSTOMER, PART_STATUS, ZudePartInfo } from '../../../models/service/part';

/** A spare part with what the ticket's page adds. */
export interface TicketPart extends ZudePartInfo {
  /** The device's maker. */
  asset_make?: string;
  /** Who is signed in; empty where the app can't know it. */
  username?: string;
  /** "false" where nothing can be done. */
  canDo?: string;
}

type Part = TreeNode<TicketPart>;

const TO_RECEIVE = [PART_STATUS.confirmed, PART_STATUS.announced];
const IN_HAND = [PART_STATUS.received, PART_STATUS.preReturned];

/** A read-only ticket offers nothing. */
const can =
  (condition: (part: Part) => boolean = () => true) =>
  (part: Part) =>
    part.canDo !== 'false' && condition(part);

const isMain = (part: Part, states: number[]) =>
  same(part.treeLevel, 1) && states.some((state) => same(state, part.lgstcs_part_status));

/** Without a user name both ways are open, and the server refuses the wrong one. */
const isMine = ({ username, engineer }: Part) => !username || same(username, engineer);
const isColleagues = ({ username, engineer }: Part) => !username || !same(username, engineer);

/** The spare parts of a ticket, with the parts that they were taken from. */
export const partTree: TreeLayout<TicketPart> = {
  treeType: 'partTree',
  children: 'partInfo',
  texts: [
    [
      ['', 'erpNo'],
      ['责任人:', 'owner'],
      [
        '状态:',
        (part) => (same(part.returnTypeId, KEPT_BY_CUSTOMER) ? part.returnType : part.partStatus),
      ],
    ],
    [
      ['申请PN:', 'part_apply', 'red'],
      ['厂商:', 'asset_make'],
    ],
    [['申请备件描述:', 'apply_part_desc']],
    [
      ['出库PN:', 'part_send'],
      ['出库SN:', 'part_send_sn'],
    ],
    [
      ['返件PN:', 'part_returned'],
      ['', 'partReturnTm'],
    ],
  ],
  buttons: [
    ['备件详情', 'gotoPartDetail', can()],
    ['备件交接', 'takeover', can((part) => isMain(part, IN_HAND) && isColleagues(part))],
    ['领件', 'recParts', can((part) => isMain(part, TO_RECEIVE))],
    ['返件申请', 'returnPartsApply', can((part) => isMain(part, IN_HAND) && isMine(part))],
    ['物流详情', 'shipInfo', can((part) => !same(part.TRACKING_NO, ''))],
    ['采购到货物流详情', 'buyShipInfo', can((part) => !same(part.buy_tracking_no, ''))],
  ],
};
