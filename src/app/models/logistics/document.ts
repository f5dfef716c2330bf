import { Code } from '../codes';

/** What awaits to be sent: a sale, a repair, a transfer, a return. Pages hand its row on and change it in place. */
export interface DeliveryDocument {
  n_document_id: Code;
  name?: string;
  external_id?: string;
  n_call_id?: string;
  doc_type: Code;
  ad_org_id: Code;
  ad_org_name?: string;
  location_num?: string;
  status: Code;
  out_status?: Code;
  in_status?: Code;
  priority?: Code;
  /** The warehouse that is responsible for it. */
  m_warehouse_id?: Code;
  warehousename?: string;
  /** When it should arrive. */
  expired?: string;
  receivername?: string;
  peer_warehouse_name?: string;
  peer_location?: string;
  createdbyname?: string;
  created?: string;
  reviewedby_name?: string;
  reviewed?: string;
  description?: string;
}

export interface DocumentLine {
  n_document_line_id: Code;
  poproductname?: string;
  qty?: Code;
  /** In dispatch orders. */
  qty_finished?: Code;
  /** Out of the warehouse. */
  out_qty_finished?: Code;
  productdescandku?: string;
  description?: string;
  subDocLine?: DocumentLine[];
}
