import { Pages } from '../navigation/page-registry';

/** The pages of the service reports behind the business summary. */
export const REPORTS: Pages = {
  ZudeServiceRequestPage: async () =>
    (await import('../pages/zude/zude-service-request/zude-service-request'))
      .ZudeServiceRequestPage,
  ZudeServiceRequestListPage: async () =>
    (await import('../pages/zude/zude-service-request-list/zude-service-request-list'))
      .ZudeServiceRequestListPage,
  ZudeCheckTktPage: async () =>
    (await import('../pages/zude/zude-check-tkt/zude-check-tkt')).ZudeCheckTktPage,
  ZudeCheckTktListPage: async () =>
    (await import('../pages/zude/zude-check-tkt-list/zude-check-tkt-list')).ZudeCheckTktListPage,
  ZudeReportServicePage: async () =>
    (await import('../pages/zude/zude-report-service/zude-report-service')).ZudeReportServicePage,
  ZudeReportServiceListPage: async () =>
    (await import('../pages/zude/zude-report-service-list/zude-report-service-list'))
      .ZudeReportServiceListPage,
  ZudeReportListPage: async () =>
    (await import('../pages/zude/zude-report-list/zude-report-list')).ZudeReportListPage,
  ZudeAreaPersonPage: async () =>
    (await import('../pages/zude/zude-area-person/zude-area-person')).ZudeAreaPersonPage,
  ZudeAreaPersonTktListPage: async () =>
    (await import('../pages/zude/zude-area-person-tkt-list/zude-area-person-tkt-list'))
      .ZudeAreaPersonTktListPage,
  ZudeUserpointPage: async () =>
    (await import('../pages/zude/zude-userpoint/zude-userpoint')).ZudeUserpointPage,
  ZudeUserpointListPage: async () =>
    (await import('../pages/zude/zude-userpoint-list/zude-userpoint-list')).ZudeUserpointListPage,
};
