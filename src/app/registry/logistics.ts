import { Pages } from '../navigation/page-registry';

/** The pages of outbound logistics. */
export const LOGISTICS: Pages = {};
