import type { Customer } from '../company/customers';

/** Somebody at a customer's whom engineers call. */
export interface Contact {
  custName: string;
  custUser: string;
  custPhone: string;
}

const SURNAMES = '陆丁魏范方石姚谭廖邹熊金孟白江阎尹黎易常武乔贺赖龚文庞樊兰殷';
const FORMS = ['先生', '女士', '工程师'];

/** The first customers have more than a page of them. */
export const seedContacts = (customers: Customer[]): Contact[] =>
  customers.flatMap(({ name, id }, index) =>
    Array.from({ length: index < 2 ? 28 : 3 }, (_, person) => ({
      custName: name,
      custUser: `${SURNAMES[(index * 3 + person) % SURNAMES.length]}${FORMS[person % FORMS.length]}`,
      custPhone: `139${id}${String(1001 + person * 37).padStart(4, '0')}`,
    })),
  );
