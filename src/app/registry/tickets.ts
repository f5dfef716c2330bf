import { Pages } from '../navigation/page-registry';

/** The pages of the field-service tickets. */
export const TICKETS: Pages = {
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
};
