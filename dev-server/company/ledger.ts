import { textOf } from '../options';
import { dayText, daysAfter, now } from '../time';
import { COST_TYPES, type Project } from './projects';

/** What was paid for a project. */
export interface ProjectPayment {
  /** The project's code. */
  num: string;
  money: unknown;
  /** Kind of payment, as the list of a project's payments names it. */
  type: string;
  /** "0" project cost, "1" sales cost. */
  costType: unknown;
  /** "1" when a budget covers it. */
  budget: unknown;
  /** The purchase contract's number. */
  contract: unknown;
  /** Nobody named: the applicant. */
  payee: unknown;
  bank: unknown;
  account: unknown;
}

export interface Payment extends ProjectPayment {
  /** The flow that it was approved in. */
  flow: number;
  date: string;
  division: string;
}

/** First instalments from the time before payments were flows. */
export function formerPayments(projects: Project[]): Payment[] {
  const firstFlow = dayText(daysAfter(now(), -90));
  return projects.flatMap(({ num: project, contracts }) =>
    contracts
      .filter(({ date }) => date < firstFlow)
      .map(({ flow, num, date, costType, money, supplier }) => ({
        flow: flow - 100000,
        date,
        division: '项目部',
        num: project,
        money: money.times(0.3).round(2),
        type: '项目付款',
        costType: COST_TYPES.find(({ text }) => text === costType)?.value,
        budget: '1',
        contract: num,
        payee: supplier.name,
        bank: supplier.bank,
        account: supplier.account,
      })),
  );
}

export const costTypeOf = ({ costType }: ProjectPayment): string => textOf(COST_TYPES, costType);
