import { Pages } from '../navigation/page-registry';

/** The pages of travel, expenses and other payments. */
export const PAYMENTS = {
  tourReimbursementPage: async () =>
    (await import('../pages/workflows-non-custom/tourReimbursement/tourReimbursement'))
      .tourReimbursementPage,
  tourApplySelectPage: async () =>
    (await import('../pages/workflows-non-custom/tourReimbursement/tourApplySelect'))
      .tourApplySelectPage,
  reimbursementDetailPage: async () =>
    (await import('../pages/workflows-non-custom/tourReimbursement/reimbursementDetail'))
      .reimbursementDetailPage,
  activitySelectPage: async () =>
    (await import('../pages/workflows-non-custom/tourReimbursement/activitySelect'))
      .activitySelectPage,
  sharePayPage: async () =>
    (await import('../pages/workflows-non-custom/sharePay/sharePay')).sharePayPage,
  costtpApplyPage: async () =>
    (await import('../pages/workflows-non-custom/costtp/costtpApply')).costtpApplyPage,
  costtpDetailPage: async () =>
    (await import('../pages/workflows-non-custom/costtp/costtpDetail')).costtpDetailPage,
  costtpProjectSelectPage: async () =>
    (await import('../pages/workflows-non-custom/costtp/costtpProjectSelect'))
      .costtpProjectSelectPage,
  salaryDetailPage: async () =>
    (await import('../pages/workflows-non-custom/salary/salaryDetail')).salaryDetailPage,
  shareDetailPage: async () =>
    (await import('../pages/workflows-non-custom/sharePay/shareDetail')).shareDetailPage,
  payAimSelectPage: async () =>
    (await import('../pages/workflows-non-custom/sharePay/payAimSelect')).payAimSelectPage,
  salaryBonusPayPage: async () =>
    (await import('../pages/workflows-non-custom/salary/salaryBonusPay')).salaryBonusPayPage,
  raisedPage: async () => (await import('../pages/workflows-non-custom/raised/raised')).raisedPage,
  clubAppPayPage: async () =>
    (await import('../pages/workflows-non-custom/club/clubAppPay')).clubAppPayPage,
  clubAppPayDePage: async () =>
    (await import('../pages/workflows-non-custom/club/clubAppPayDe')).clubAppPayDePage,
  advancePage: async () =>
    (await import('../pages/workflows-non-custom/advance/advance')).advancePage,
  AdvanceDePage: async () =>
    (await import('../pages/workflows-non-custom/advance/advanceDe')).AdvanceDePage,
} satisfies Pages;
