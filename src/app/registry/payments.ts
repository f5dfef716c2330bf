import { Pages } from '../navigation/page-registry';

/** The pages of travel, expenses and other payments. */
export const PAYMENTS: Pages = {};
