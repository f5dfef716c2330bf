import { Pages } from '../navigation/page-registry';

/** The pages of the field-service tickets. */
export const TICKETS: Pages = {};
