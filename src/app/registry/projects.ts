import { Pages } from '../navigation/page-registry';

/** The pages of project approval and the views that contract forms open. */
export const PROJECTS: Pages = {};
