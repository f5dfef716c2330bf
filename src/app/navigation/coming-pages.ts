/** Titles of the registered pages that are still to come. A page leaves this list when it is built. */
export const COMING_PAGES: Record<string, string> = {
  RequestedbySelectorPage: '申请人/部门',
};
