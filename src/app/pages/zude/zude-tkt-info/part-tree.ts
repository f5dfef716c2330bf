import { same } from '../../../models/codes';
import { TreeLayout, TreeNode } from '../../../lists/tree';

/** What the tree reads of a ticket's spare part. */
export interface PartRow {
  partInfo: PartRow[];
  erpNo?: string;
  owner?: string;
  partStatus?: string;
  returnTypeId?: number | string;
  returnType?: string;
  part_apply?: string;
  apply_part_desc?: string;
  part_send?: string;
  part_send_sn?: string;
  part_returned?: string;
  partReturnTm?: string;
  lgstcs_part_status?: number | string;
  treeLevel?: number | string;
  engineer?: string;
  TRACKING_NO?: string;
  buy_tracking_no?: string;
  /** What the ticket's page adds: the asset's maker, who is signed in, and "false" where nothing can be done. */
  asset_make?: string;
  username?: string;
  canDo?: string;
}

/** The customer keeps the part for the time being: the server words its state as a return type. */
const KEPT = 100345;
const APPLIED = [100085, 100382];
const TAKEN = [100339, 100341];

type Part = TreeNode<PartRow>;

/** A read-only ticket offers nothing. */
const can =
  (condition: (part: Part) => boolean = () => true) =>
  (part: Part) =>
    part.canDo !== 'false' && condition(part);

const isMain = (part: Part, states: number[]) =>
  same(part.treeLevel, 1) && states.some((state) => same(state, part.lgstcs_part_status));

const isMine = ({ username, engineer }: Part) => same(username, engineer);

/** The spare parts of a ticket, with the parts that they were taken from. */
export const partTree: TreeLayout<PartRow> = {
  treeType: 'partTree',
  children: 'partInfo',
  texts: [
    [
      ['', 'erpNo'],
      ['责任人:', 'owner'],
      ['状态:', (part) => (same(part.returnTypeId, KEPT) ? part.returnType : part.partStatus)],
    ],
    [
      ['申请PN:', 'part_apply', '#d92d20'],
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
    ['备件交接', 'takeover', can((part) => isMain(part, TAKEN) && !isMine(part))],
    ['领件', 'recParts', can((part) => isMain(part, APPLIED))],
    ['返件申请', 'returnPartsApply', can((part) => isMain(part, TAKEN) && isMine(part))],
    ['物流详情', 'shipInfo', can((part) => part.TRACKING_NO !== '')],
    ['采购到货物流详情', 'buyShipInfo', can((part) => part.buy_tracking_no !== '')],
  ],
};
