import { Pages } from '../navigation/page-registry';

/** The pages of outbound logistics. */
export const LOGISTICS = {
  OutPlanPage: async () => (await import('../pages/outPlan/out-plan/out-plan')).OutPlanPage,
  OutPlanReviewPage: async () =>
    (await import('../pages/outPlan/out-plan-review/out-plan-review')).OutPlanReviewPage,
  DocCompanyPage: async () =>
    (await import('../pages/outPlan/doc-company/doc-company')).DocCompanyPage,
  DocWarehousePage: async () =>
    (await import('../pages/outPlan/doc-warehouse/doc-warehouse')).DocWarehousePage,
  DocDetailPage: async () => (await import('../pages/outPlan/doc-detail/doc-detail')).DocDetailPage,

  DocDispatchPage: async () =>
    (await import('../pages/outPlan/doc-dispatch/doc-dispatch')).DocDispatchPage,
  DocDispatch2Page: async () =>
    (await import('../pages/outPlan/doc-dispatch2/doc-dispatch2')).DocDispatch2Page,
  DocDispatch3Page: async () =>
    (await import('../pages/outPlan/doc-dispatch3/doc-dispatch3')).DocDispatch3Page,
  OutPlanLinePage: async () =>
    (await import('../pages/outPlan/out-plan-line/out-plan-line')).OutPlanLinePage,
  Inventory4RevPage: async () =>
    (await import('../pages/outPlan/inventory4Rev/inventory4Rev')).Inventory4RevPage,

  DeliveryDealPage: async () =>
    (await import('../pages/outPlan/delivery-deal/delivery-deal')).DeliveryDealPage,
  DeliveryDeal2Page: async () =>
    (await import('../pages/outPlan/delivery-deal2/delivery-deal2')).DeliveryDeal2Page,
  InoutLinePage: async () => (await import('../pages/outPlan/inout-line/inout-line')).InoutLinePage,
  ShipmentDealPage: async () =>
    (await import('../pages/outPlan/shipment-deal/shipment-deal')).ShipmentDealPage,
  DocumentListPage: async () =>
    (await import('../pages/outPlan/document-list/document-list')).DocumentListPage,
  CustListPage: async () => (await import('../pages/outPlan/cust-list/cust-list')).CustListPage,
  UserListPage: async () => (await import('../pages/outPlan/user-list/user-list')).UserListPage,
} satisfies Pages;
