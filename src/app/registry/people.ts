import { Pages } from '../navigation/page-registry';

/** The pages of on-boarding, contract renewal and paid training. */
export const PEOPLE: Pages = {};
