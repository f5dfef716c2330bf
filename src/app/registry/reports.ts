import { Pages } from '../navigation/page-registry';

/** The pages of the service reports behind the business summary. */
export const REPORTS = {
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
  ZudeKpiPage: async () => (await import('../pages/zude/zude-kpi/zude-kpi')).ZudeKpiPage,
  ZudeAreaDoaPage: async () =>
    (await import('../pages/zude/zude-area-doa/zude-area-doa')).ZudeAreaDoaPage,
  ZudeAreaDeptDeliverPage: async () =>
    (await import('../pages/zude/zude-area-dept-deliver/zude-area-dept-deliver'))
      .ZudeAreaDeptDeliverPage,
  ZudeAreaGpListPage: async () =>
    (await import('../pages/zude/zude-area-gp-list/zude-area-gp-list')).ZudeAreaGpListPage,
  ZudeAreaGpDetailPage: async () =>
    (await import('../pages/zude/zude-area-gp-detail/zude-area-gp-detail')).ZudeAreaGpDetailPage,
  ZudeReportPartonwayPage: async () =>
    (await import('../pages/zude/zude-report-partonway/zude-report-partonway'))
      .ZudeReportPartonwayPage,
  ZudeReportPartonwayListPage: async () =>
    (await import('../pages/zude/zude-report-partonway-list/zude-report-partonway-list'))
      .ZudeReportPartonwayListPage,
  ZudePendingCallListPage: async () =>
    (await import('../pages/zude/zude-pending-call-list/zude-pending-call-list'))
      .ZudePendingCallListPage,
  ZudePendingCallDetailPage: async () =>
    (await import('../pages/zude/zude-pending-call-detail/zude-pending-call-detail'))
      .ZudePendingCallDetailPage,
  ZudeTpprojectListPage: async () =>
    (await import('../pages/zude/zude-tpproject-list/zude-tpproject-list')).ZudeTpprojectListPage,
  ZudeAcceptListPage: async () =>
    (await import('../pages/zude/zude-accept-list/zude-accept-list')).ZudeAcceptListPage,
} satisfies Pages;
