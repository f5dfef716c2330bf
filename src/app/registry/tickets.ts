import { Pages } from '../navigation/page-registry';

/** The pages of the field-service tickets. */
export const TICKETS: Pages = {
  ZudeTicketPage: async () =>
    (await import('../pages/zude/zude-ticket/zude-ticket')).ZudeTicketPage,
};
