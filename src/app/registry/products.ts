import { Pages } from '../navigation/page-registry';

/** The pages of products, prices and stock. */
export const PRODUCTS = {
  BomProductPage: async () =>
    (await import('../pages/product/bom-product/bom-product')).BomProductPage,
  MproductAddPage: async () =>
    (await import('../pages/product/mproduct-add/mproduct-add')).MproductAddPage,
  VerifyProductPage: async () =>
    (await import('../pages/product/verify-product/verify-product')).VerifyProductPage,
  MproductInfoPage: async () =>
    (await import('../pages/product/mproduct-info/mproduct-info')).MproductInfoPage,
  MproductShowDetailPage: async () =>
    (await import('../pages/product/mproduct-show-detail/mproduct-show-detail'))
      .MproductShowDetailPage,
  MproductBomModifyPage: async () =>
    (await import('../pages/product/mproduct-bom-modify/mproduct-bom-modify'))
      .MproductBomModifyPage,
  MproductSelectPage: async () =>
    (await import('../pages/product/mproduct-select/mproduct-select')).MproductSelectPage,
  MproductReplacePage: async () =>
    (await import('../pages/product/mproduct-replace/mproduct-replace')).MproductReplacePage,
  MproductReplace2Page: async () =>
    (await import('../pages/product/mproduct-replace2/mproduct-replace2')).MproductReplace2Page,
  MaProductPage: async () => (await import('../pages/product/ma-product/ma-product')).MaProductPage,
  PriceTypeModifyPage: async () =>
    (await import('../pages/product/price-type-modify/price-type-modify')).PriceTypeModifyPage,
  StoragePage: async () => (await import('../pages/product/storage/storage')).StoragePage,
  StorageDetailPage: async () =>
    (await import('../pages/product/storage-detail/storage-detail')).StorageDetailPage,
} satisfies Pages;
