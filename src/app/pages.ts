import { Pages } from './navigation/page-registry';
import { NavPage } from './pages/nav/nav';
import { WorkflowListPage } from './pages/workflow-list/workflow-list';

/** The built pages. The first two belong to the start; any other page's code comes at its first opening. */
export const pages: Pages = {
  NavPage: async () => NavPage,
  WorkflowListPage: async () => WorkflowListPage,
};
