import { Pages } from '../navigation/page-registry';

/** The pages of the field-service tickets. */
export const TICKETS = {
  ZudeTicketPage: async () =>
    (await import('../pages/zude/zude-ticket/zude-ticket')).ZudeTicketPage,
  ZudeTktInfoPage: async () =>
    (await import('../pages/zude/zude-tkt-info/zude-tkt-info')).ZudeTktInfoPage,
  ZudeOperPage: async () => (await import('../pages/zude/zude-oper/zude-oper')).ZudeOperPage,
  ZudeImageUploadPage: async () =>
    (await import('../pages/zude/zude-image-upload/zude-image-upload')).ZudeImageUploadPage,
  ZudeSkillSupportPage: async () =>
    (await import('../pages/zude/zude-skill-support/zude-skill-support')).ZudeSkillSupportPage,
  ZudeUserSelectPage: async () =>
    (await import('../pages/zude/zude-user-select/zude-user-select')).ZudeUserSelectPage,
  MyPartListPage: async () =>
    (await import('../pages/zude/my-part-list/my-part-list')).MyPartListPage,
  ZudePartDetailPage: async () =>
    (await import('../pages/zude/zude-part-detail/zude-part-detail')).ZudePartDetailPage,
  ZudeShipinfoPage: async () =>
    (await import('../pages/zude/zude-shipinfo/zude-shipinfo')).ZudeShipinfoPage,
  ProjectDeviceListPage: async () =>
    (await import('../pages/zude/tab3/project-device-list/project-device-list'))
      .ProjectDeviceListPage,
  NewEventPage: async () => (await import('../pages/zude/tab3/new-event/new-event')).NewEventPage,
  EventSelectCustPage: async () =>
    (await import('../pages/zude/tab3/event-select-cust/event-select-cust')).EventSelectCustPage,
  EventInfoPage: async () =>
    (await import('../pages/zude/tab3/event-info/event-info')).EventInfoPage,
  NewWorkPointPage: async () =>
    (await import('../pages/zude/tab3/new-work-point/new-work-point')).NewWorkPointPage,
  ProjectOrFunnelSelectPage: async () =>
    (await import('../pages/zude/tab3/project-or-funnel-select/project-or-funnel-select'))
      .ProjectOrFunnelSelectPage,
  ZudePartRtnPage: async () =>
    (await import('../pages/zude/zude-part-rtn/zude-part-rtn')).ZudePartRtnPage,
  ZudePartProductPage: async () =>
    (await import('../pages/zude/zude-part-product/zude-part-product')).ZudePartProductPage,
  ZudePartRtnTreePage: async () =>
    (await import('../pages/zude/zude-part-rtn-tree/zude-part-rtn-tree')).ZudePartRtnTreePage,
  ZudePartReceivePage: async () =>
    (await import('../pages/zude/zude-part-receive/zude-part-receive')).ZudePartReceivePage,
  ZudePartDeliveryPage: async () =>
    (await import('../pages/zude/zude-part-delivery/zude-part-delivery')).ZudePartDeliveryPage,
  PartApplyPage: async () =>
    (await import('../pages/zude/tab3/part-apply/part-apply')).PartApplyPage,
} satisfies Pages;
