import { Pages } from '../navigation/page-registry';

/** The pages of travel, expenses and other payments. */
export const PAYMENTS: Pages = {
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
};
