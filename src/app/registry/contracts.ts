import { Pages } from '../navigation/page-registry';

/** The pages of contracts and purchasing. */
export const CONTRACTS = {
  PnSelectPage: async () =>
    (await import('../pages/workflows-non-custom/businessbuy/pnSelect')).PnSelectPage,
  businessbuyPage: async () =>
    (await import('../pages/workflows-non-custom/businessbuy/businessbuy')).businessbuyPage,
  businessbuyDePage: async () =>
    (await import('../pages/workflows-non-custom/businessbuy/businessbuyDe')).businessbuyDePage,
  businessbuyPurEditPage: async () =>
    (await import('../pages/workflows-non-custom/businessbuy/businessbuyPurEdit'))
      .businessbuyPurEditPage,
  businessEnquiryPage: async () =>
    (await import('../pages/workflows-non-custom/businessenquiry/businessenquiry'))
      .businessEnquiryPage,
  businessbuyBpPage: async () =>
    (await import('../pages/workflows-non-custom/businessenquiry/businessbuyBp')).businessbuyBpPage,
  businessbuyDeEditPage: async () =>
    (await import('../pages/workflows-non-custom/businessenquiry/businessbuyDeEdit'))
      .businessbuyDeEditPage,
  projectpurPage: async () =>
    (await import('../pages/workflows-non-custom/projectpur/projectpur')).projectpurPage,
  contractreviewPage: async () =>
    (await import('../pages/workflows-non-custom/contractreview/contractreview'))
      .contractreviewPage,
  contractreviewBgPage: async () =>
    (await import('../pages/workflows-non-custom/contractreview/contractreviewbg'))
      .contractreviewBgPage,
  conappbeforePage: async () =>
    (await import('../pages/workflows-non-custom/conappbefore/conappbefore')).conappbeforePage,
  EnquiryComparePage: async () =>
    (await import('../pages/workflows-non-custom/projectpur/enquiryCompare')).EnquiryComparePage,
} satisfies Pages;
