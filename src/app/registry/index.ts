import { Pages } from '../navigation/page-registry';
import { ASSETS } from './assets';
import { CONTRACTS } from './contracts';
import { LOGISTICS } from './logistics';
import { PAYMENTS } from './payments';
import { PEOPLE } from './people';
import { PRODUCTS } from './products';
import { PROJECTS } from './projects';
import { REPORTS } from './reports';
import { TICKETS } from './tickets';

/** What no start needs. It comes as a whole when the first of them is opened, or before when nothing else is to be done. */
export const laterPages = {
  ...TICKETS,
  ...REPORTS,
  ...PRODUCTS,
  ...LOGISTICS,
  ...PROJECTS,
  ...CONTRACTS,
  ...PAYMENTS,
  ...ASSETS,
  ...PEOPLE,
} satisfies Pages;
