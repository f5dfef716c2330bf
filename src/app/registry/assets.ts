import { Pages } from '../navigation/page-registry';

/** The pages of fixed assets, borrowing and bonds. */
export const ASSETS: Pages = {};
