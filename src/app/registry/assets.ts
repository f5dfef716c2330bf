import { Pages } from '../navigation/page-registry';

/** The pages of fixed assets, borrowing and bonds. */
export const ASSETS = {
  bidBondPayPage: async () =>
    (await import('../pages/workflows-non-custom/bidBondPay/bidBondPay')).bidBondPayPage,
  detailPage: async () =>
    (await import('../pages/workflows-non-custom/bidBondPay/detail')).detailPage,
  queryProjectPage: async () =>
    (await import('../pages/workflows-non-custom/bidBondPay/queryProject')).queryProjectPage,
  selectOppoPage: async () =>
    (await import('../pages/workflows-non-custom/bidBondPay/selectOppo')).selectOppoPage,
  queryPayAimPage: async () =>
    (await import('../pages/workflows-non-custom/bidBondPay/queryPayAim')).queryPayAimPage,
  queryMainDiaryPage: async () =>
    (await import('../pages/workflows-non-custom/bidBondPay/bondPickers')).queryMainDiaryPage,
  queryDiaryPage: async () =>
    (await import('../pages/workflows-non-custom/bidBondPay/bondPickers')).queryDiaryPage,
  queryBidBondPayPage: async () =>
    (await import('../pages/workflows-non-custom/bidBondPay/bondPickers')).queryBidBondPayPage,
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
} satisfies Pages;
