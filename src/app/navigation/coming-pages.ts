/** Titles of the registered pages that are still to come. A page leaves this list when it is built. */
export const COMING_PAGES: Record<string, string> = {
  CustListPage: '客户列表',
  DeliveryDealPage: '出库',
  DeliveryDeal2Page: '单证明细',
  DocumentListPage: '关联单据',
  InoutLinePage: '出库明细',
  ShipmentDealPage: '发货操作',
  UserListPage: '接收人列表',
  RequestedbySelectorPage: '申请人/部门',
};
