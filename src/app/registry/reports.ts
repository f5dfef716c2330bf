import { Pages } from '../navigation/page-registry';

/** The pages of the service reports behind the business summary. */
export const REPORTS: Pages = {};
