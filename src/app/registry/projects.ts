import { Pages } from '../navigation/page-registry';

/** The pages of project approval and the views that contract forms open. */
export const PROJECTS: Pages = {
  projectPage: async () =>
    (await import('../pages/workflows-non-custom/project/project')).projectPage,
  projectchangePage: async () =>
    (await import('../pages/workflows-non-custom/projectchange/projectchange')).projectchangePage,
  projectcancelPage: async () =>
    (await import('../pages/workflows-non-custom/projectcancel/projectcancel')).projectcancelPage,
  tpprojectPage: async () =>
    (await import('../pages/workflows-non-custom/tpproject/tpproject')).tpprojectPage,
};
