import { dayText, daysAfter, now } from '../time';
import type { Person } from '../types';
import { joined } from './people';

/** An employee's labour contract. */
export interface Contract {
  /** "2" for some years, "7" without an end. */
  type: string;
  start: string;
  end: string;
  /** The periods before. */
  past: string;
}

const YEARS = 3;

/** With dots, for a phone breaks lines at hyphens. */
const period = ({ start, end }: Pick<Contract, 'start' | 'end'>): string =>
  `${start}至${end}`.replaceAll('-', '.');

/** Who has signed what; contracts run for three years, from the first working day on. */
export class Contracts {
  private readonly renewed = new Map<number, Contract>();

  of(person: Person): Contract {
    const held = this.renewed.get(person.h_people_id);
    if (held) return held;
    const terms = [termFrom(joined(person))];
    const today = dayText(now());
    while (terms[0].end < today) terms.unshift(termFrom(dayAfter(terms[0].end)));
    const [current, ...past] = terms;
    return { type: '2', ...current, past: past.map(period).reverse().join('、') };
  }

  renew(person: Person, contract: Omit<Contract, 'past'>): void {
    const current = this.of(person);
    const past = [current.past, period(current)].filter(Boolean).join('、');
    this.renewed.set(person.h_people_id, { ...contract, past });
  }
}

const dayAfter = (day: string): string => dayText(daysAfter(new Date(`${day}T00:00`), 1));

function termFrom(start: string) {
  const next = `${Number(start.slice(0, 4)) + YEARS}${start.slice(4)}`;
  return { start, end: dayText(daysAfter(new Date(`${next}T00:00`), -1)) };
}
