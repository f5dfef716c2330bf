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
};
