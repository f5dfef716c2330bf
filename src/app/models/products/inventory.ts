import { Code } from '../codes';

type Amount = number | string;

/** One item of the stock. Each list that holds it adds members of its own. */
export interface InventoryItem {
  n_inventory_id?: Code;
  /** The asset number. */
  no?: string;
  m_product_name?: string;
  sn?: string;
  m_warehouse_name?: string;
  m_locator_name?: string;
  product_description?: string;

  /** The asset number of the machine that it is built into. */
  pno?: string;
  ndescription?: string;
  description?: string;
  /** A text in the stock query, a code where an item is chosen for a document. */
  testresult?: Code;
  quality?: string;
  updated_str?: string;
  tested?: string;
  project_num?: string;
  doc_subtype?: string;
  datepostr?: string;
  dateguaranteestr?: string;
  iscustom?: string;
  asset_type_str?: string;
  currency_ID?: string;
  cost?: Amount;
  curcost?: Amount;
  settleprice?: Amount;
  wsj?: Amount;
  invoice_type?: string;
  iscostset?: string;
  issettled?: string;
  qty?: Amount;
  quantity?: Amount;
  invstatus?: string;
  m_product_category_name?: string;
  m_product_subcategory_name?: string;
  sku?: string;

  /** Where an item is chosen for a document line. */
  asset_type?: Code;
  datepo?: string;
  dwb?: Amount;
  color?: Code;
  /** Where arrived parts go into a slip. */
  makeid?: Code;

  /** What is built into it: as parts of a machine, or of an item to choose. */
  subList?: InventoryItem[];
  inventories?: InventoryItem[];
}
