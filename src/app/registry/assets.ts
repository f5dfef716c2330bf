import { Pages } from '../navigation/page-registry';

/** The pages of fixed assets, borrowing and bonds. */
export const ASSETS: Pages = {
  buLoanPage: async () => (await import('../pages/workflows-non-custom/buLoan/buLoan')).buLoanPage,
  loanProductSelectPage: async () =>
    (await import('../pages/workflows-non-custom/buLoan/loanProductSelect')).loanProductSelectPage,
  productSelectPage: async () =>
    (await import('../pages/workflows-non-custom/buLoan/productSelect')).productSelectPage,
  fixedassetsPage: async () =>
    (await import('../pages/workflows-non-custom/fixedassets/fixedassets')).fixedassetsPage,
  buyDetailPage: async () =>
    (await import('../pages/workflows-non-custom/fixedassets/buyDetail')).buyDetailPage,
  orderDetailPage: async () =>
    (await import('../pages/workflows-non-custom/fixedassets/orderDetail')).orderDetailPage,
  selectFixedassetsPage: async () =>
    (await import('../pages/workflows-non-custom/fixedassets/selectFixedassets'))
      .selectFixedassetsPage,
  fixedassetspayPage: async () =>
    (await import('../pages/workflows-non-custom/fixedassetspay/fixedassetspay'))
      .fixedassetspayPage,
  fixedAssetsPayDetailPage: async () =>
    (await import('../pages/workflows-non-custom/fixedassetspay/fixedAssetsPayDetail'))
      .fixedAssetsPayDetailPage,
};
