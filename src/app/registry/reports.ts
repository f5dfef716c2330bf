import { Pages } from '../navigation/page-registry';

/** The pages of the service reports behind the business summary. */
export const REPORTS: Pages = {
  ZudeServiceRequestPage: async () =>
    (await import('../pages/zude/zude-service-request/zude-service-request'))
      .ZudeServiceRequestPage,
  ZudeServiceRequestListPage: async () =>
    (await import('../pages/zude/zude-service-request-list/zude-service-request-list'))
      .ZudeServiceRequestListPage,
};
