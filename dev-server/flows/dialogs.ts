/*
 * Builds the rows of the pick lists and finds those that a request asks for. A name that passes
 * isDialogName picks an entry of DIALOGS, its rows function makes the full list, and pickPage
 * filters that list before page cuts it. The filter keys in searches point at places in detail, so
 * a new order there must be followed in searches and in the forms.
 */
import type { Company } from '../company';
import { employeeNumber, joined, type People } from '../company/people';
import { positions } from '../company/positions';
import { departmentOf, departments } from '../company/units';
import { page, type Page } from '../paging';
import type { Person } from '../types';
import { MONEY_DIALOGS } from './money-dialogs';

/** One row of a pick list: what it stands for, what it shows and what it carries along unseen. */
export interface DialogRow {
  id: string;
  title: string;
  detail: string[];
  hide: string[];
  note: string;
}

export interface Dialog {
  /** Each filter looks into one shown text: "title", "note" or "detail1", "detail2"… */
  searches: { name: string; sql: string }[];
  rows: (company: Company) => DialogRow[];
}

/**
 * The place in this array becomes the first digit of an organisation's id, so a new order would
 * change the ids.
 */
const COMPANIES = ['紫云瓦科技（上海）有限公司', '紫云瓦科技（上海）有限公司北京分公司'];

const NAME_AND_DIVISION = [
  { name: '姓名', sql: 'title' },
  { name: '部门', sql: 'detail1' },
];

/**
 * Whoever has no manager stands in as their own, so that hide keeps its length and positions.
 */
const managerOf = (people: People, person: Person): Person =>
  people.holder('manager', person) ?? person;

/** The lists behind the dialog fields. The forms read detail and hide by position. */
export const DIALOGS = {
  ...MONEY_DIALOGS,
  colleagues: {
    searches: NAME_AND_DIVISION,
    rows: ({ people }) =>
      people.all.map((person) => ({
        id: String(person.h_people_id),
        title: person.name,
        detail: [person.division_name, person.positionname],
        hide: [],
        note: employeeNumber(person),
      })),
  },
  probation: {
    searches: [
      { name: '姓名', sql: 'title' },
      { name: '事业部', sql: 'detail1' },
    ],
    rows: ({ people }) =>
      people.all.map((person) => {
        const manager = managerOf(people, person);
        return {
          id: String(person.h_people_id),
          title: person.name,
          detail: [
            person.division_name,
            departmentOf(person).name,
            person.positionname,
            joined(person),
            person.companyname,
          ],
          hide: [manager.name, String(manager.h_people_id)],
          note: employeeNumber(person),
        };
      }),
  },
  transfer: {
    searches: [
      { name: '姓名', sql: 'title' },
      { name: '岗位', sql: 'detail2' },
      { name: '事业部', sql: 'detail4' },
    ],
    rows: ({ people }) =>
      people.all.map((person) => {
        const { id, division_id, name } = departmentOf(person);
        const ids = [person.h_people_id, id, division_id, managerOf(people, person).h_people_id];
        return {
          id: String(person.h_people_id),
          title: person.name,
          detail: [
            employeeNumber(person),
            person.positionname,
            person.companyname,
            person.division_name,
            name,
          ],
          // The fifth is the relation of person and organisation.
          hide: [...ids.map(String), `${id}${person.h_people_id}`],
          note: '',
        };
      }),
  },
  organisations: {
    searches: [
      { name: '公司', sql: 'title' },
      { name: '事业部', sql: 'detail1' },
      { name: '部门', sql: 'detail2' },
    ],
    // Both companies have the same departments, so the company's place goes in front: department
    // 12 of the second becomes 212.
    rows: () =>
      COMPANIES.flatMap((title, index) =>
        departments.map(({ id, division, name }) => ({
          id: `${index + 1}${id}`,
          title,
          detail: [division, name],
          hide: [],
          note: '',
        })),
      ),
  },
  positions: {
    searches: [{ name: '岗位名称', sql: 'title' }],
    rows: () =>
      positions.map(({ id, name: title }) => ({
        id: String(id),
        title,
        detail: [],
        hide: [],
        note: '',
      })),
  },
} satisfies Record<string, Dialog>;

/**
 * The keys stay literal because DIALOGS is checked with satisfies; an annotation as Record<string,
 * Dialog> would widen this to string.
 */
export type DialogName = keyof typeof DIALOGS;

/**
 * Own keys only: with the in operator, an inherited name such as toString would pass as well.
 */
export const isDialogName = (name: string): name is DialogName => Object.hasOwn(DIALOGS, name);

/** The text that a filter key looks into; nothing for a key that no list knows. */
function shown({ title, note, detail }: DialogRow, key: string): string | undefined {
  // Keys count from 1 and the array from 0: detail2 reads detail[1]. A number past the end gives
  // undefined.
  const line = /^detail(\d+)$/.exec(key);
  return line ? detail[Number(line[1]) - 1] : { title, note }[key];
}

/** Filters arrive as "key:text" pieces joined by "$$". */
export function pickPage(
  rows: DialogRow[],
  query: Record<string, string>,
  textOf = shown,
): Page<DialogRow> {
  // A missing where gives one piece with an empty key and value, which lets every row through.
  const filters = (query['where'] ?? '').split('$$').map((piece) => {
    // Only the first colon divides: title:a:b looks for a:b in the title. Both parts may be empty,
    // so the pattern fits any piece.
    const [, key, value] = /^([^:]*):?([^]*)$/.exec(piece) ?? [];
    return { key, value: value.trim().toLowerCase() };
  });
  // A row must pass all filters. Where textOf finds no text, the value is compared with itself, so
  // an unknown key narrows nothing down.
  const matches = rows.filter((row) =>
    filters.every(
      ({ key, value }) => !value || (textOf(row, key) ?? value).toLowerCase().includes(value),
    ),
  );
  return page(matches, query);
}
