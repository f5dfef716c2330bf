import { Pages } from '../navigation/page-registry';

/** The pages of contracts and purchasing. */
export const CONTRACTS: Pages = {
  PnSelectPage: async () =>
    (await import('../pages/workflows-non-custom/businessbuy/pnSelect')).PnSelectPage,
};
