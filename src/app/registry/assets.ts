import { Pages } from '../navigation/page-registry';

/** The pages of fixed assets, borrowing and bonds. */
export const ASSETS: Pages = {
  buyDetailPage: async () =>
    (await import('../pages/workflows-non-custom/fixedassets/buyDetail')).buyDetailPage,
  orderDetailPage: async () =>
    (await import('../pages/workflows-non-custom/fixedassets/orderDetail')).orderDetailPage,
  selectFixedassetsPage: async () =>
    (await import('../pages/workflows-non-custom/fixedassets/selectFixedassets'))
      .selectFixedassetsPage,
  fixedAssetsPayDetailPage: async () =>
    (await import('../pages/workflows-non-custom/fixedassetspay/fixedAssetsPayDetail'))
      .fixedAssetsPayDetailPage,
};
