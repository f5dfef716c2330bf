import { Code } from '../codes';

/** An outbound slip: what is taken out of the warehouse. */
export interface InOut {
  nInoutId: Code;
  name?: string;
  /** A code of `deliveryStatusArray`. */
  status: Code;
  /** A code of `deliveryDocTypeArray`. */
  docType: Code;
  nDocumentId?: Code;
  n_document_name?: string;
  operatedbyname?: string;
  operated?: string;
  m_warehouse_name?: string;
  peer_warehouse_name?: string;
  createdbyname?: string;
  created?: string;
  description?: string;
}

/** What only the slip's own page reads. */
export interface InOutDetail {
  documentno: string;
  /** When it counts. */
  dateinout?: string;
  nDocumentId?: Code;
  n_document_name?: string;
  docType?: Code;
  status?: Code;
  /** The customer. */
  peer_bp_name?: string;
  peerBpId?: Code;
  m_warehouse_name?: string;
  mWarehouseId?: Code;
  peer_warehouse_name?: string;
  peerWarehouseId?: Code;
  peerLocation?: string;
  shipperId?: Code;
  shippername?: string;
  dateshipping?: string;
  trackingNo?: string;
  description?: string;
  adOrgId?: Code;
}

export interface InOutLine {
  nInoutlineId: Code;
  nDocumentLineId?: Code;
  no?: string;
  sn?: string;
  /** 2 is out of the warehouse and can be shipped; 3, 21 and 22 can't any more. */
  status?: Code;
  testresult?: Code;
  quality?: Code;
  m_product_name?: string;
  m_warehouse_name?: string;
  m_locator_name?: string;
  qty?: Code;
  product_description?: string;
  /** When it came into the stock. */
  datepo?: string;
  description?: string;
  sunList?: InOutLine[];
}

/** A parcel that left with lines of a slip. */
export interface Shipment {
  /** Its own id. */
  nInoutId: Code;
  documentno?: string;
  m_warehouse_name?: string;
  /** The customer. */
  datastring10?: string;
  trackingNo?: string;
  shippername?: string;
  dateshipping?: string;
  description?: string;
}

export interface ShipmentLine {
  no?: string;
  m_product_name?: string;
  sn?: string;
  product_description?: string;
  description?: string;
  sunList?: ShipmentLine[];
}
