import type { Company } from '../../../company';
import { yuan } from '../../../money';
import { now } from '../../../time';
import type { World } from '../../../world';
import type { Fields } from '../../definition';
import type { FlowInstance } from '../../flow';

/** What a project is called in flows. */
export const subject = ({ n_contract_name, contract_money }: Fields) => [
  n_contract_name,
  yuan(contract_money),
];

/** Numbers and customer are there, and the number belongs to no other project. */
export function numbersComplaint(form: Fields, { company }: World): string | undefined {
  const { n_contractinfo_code, n_contract_num, customer_code } = form;
  if (!n_contractinfo_code) return '请生成项目号!';
  if (!n_contract_num) return '请生成合同号!';
  if (!company.customers.some(({ code }) => code === customer_code)) return '请选择客户编码!';
  return company.project(n_contractinfo_code) ? '项目号已被使用，请重新生成！' : undefined;
}

/** Where nobody typed them, as in flows that the servers start with. */
export function giveNumbers({ content: { form } }: FlowInstance, { company }: World): void {
  for (const [member, value] of Object.entries(numbersOf(company, customerOf(form, company))))
    form[member] ||= value;
}

export const customerOf = ({ final_customer_name }: Fields, { customers }: Company) =>
  customers.find(({ name }) => name === final_customer_name);

/** New ones for a customer, as the desk would give them. */
export function numbersOf(company: Company, customer = company.customers[0]): Fields {
  const num = company.newProjectNum();
  return {
    n_contractinfo_code: num,
    n_contract_num: `HT${now().getFullYear()}${num.slice(1)}`,
    customer_code: customer.code,
    customer_code_id: customer.id,
    customer_name: customer.short,
  };
}

/** Numbers that a special approval has set aside for the project that follows. */
export const setAside = ({ n_contractinfo_code, n_contract_num }: Fields): Fields => ({
  tp_peoject_num: n_contractinfo_code,
  n_contractinfo_code_options: choice(n_contractinfo_code),
  n_contract_num_options: choice(n_contract_num),
});

const choice = (number: unknown) => [{ value: number, name: number }];
