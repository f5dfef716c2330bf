import { Pages } from '../navigation/page-registry';

/** The pages of contracts and purchasing. */
export const CONTRACTS: Pages = {};
