import { Pages } from '../navigation/page-registry';

/** The pages of products, prices and stock. */
export const PRODUCTS: Pages = {};
