import { Code } from './codes';
import { InventoryItem } from './products/inventory';

/** A device that is to be borrowed, with the devices that belong to it. */
export interface LoanDeviceLine {
  id: Code;
  parentId: Code;
  mProductId: Code;
  product_name: string;
  product_description: string;
  qty: Code;
  deliveryQty: Code;
  returnQty: Code;
  buLoanLines?: LoanDeviceLine[];
}

/** An item of the stock that was chosen for such a device, with what is built into it. */
export interface LoanDispatchLine {
  n_outplan_line_id: Code;
  product_name: string;
  product_des: string;
  no: string;
  sn: string;
  warehouse: string;
  locator: string;
  /** "0": it has not left the house. */
  status: string;
  outPlanLineList?: LoanDispatchLine[];
}

/** An item that has come back, beside the one that was sent. */
export interface LoanReturnLine {
  name1: string;
  no1: string;
  sn1: string;
  warehouse1: string;
  locator1: string;
  status: string;
  name2: string;
  no2: string;
  sn2: string;
  warehouse2: string;
  locator2: string;
  returnLineList?: LoanReturnLine[];
}

/** An item of the stock that can be chosen. */
export interface LoanStockItem extends InventoryItem {
  /** What kind of asset it is. */
  destination?: string;
  inventories?: LoanStockItem[];
}
