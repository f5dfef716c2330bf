import { page } from '../paging';
import { Refusal } from '../refusal';
import type { Account } from '../types';
import type { ServiceWorld } from '.';
import type { Area } from './areas';

type Query = Record<string, string>;

/** The tabs of a list, by the names under which phones ask for them, and what stands in each. */
export type Tabs<Row, Name extends string = string> = Record<Name, (row: Row) => boolean>;

/** The figure of each tab: as many as its list has. */
export const countTabs = <Row, Name extends string>(rows: Row[], tabs: Tabs<Row, Name>) =>
  Object.fromEntries(
    Object.entries<(row: Row) => boolean>(tabs).map(([name, holds]) => [
      name,
      rows.filter(holds).length,
    ]),
  ) as Record<Name, number>;

/** All rows of a tab; `reportPage` gives them page by page. */
export function tabRows<Row>(rows: Row[], tabs: Tabs<Row>, name = ''): Row[] {
  if (!Object.hasOwn(tabs, name)) throw new Refusal('没有这个列表');
  return rows.filter(tabs[name]);
}

/** A page of a selection. Some lists read their total as `count`. */
export function reportPage<Row, Shown>(rows: Row[], query: Query, show: (row: Row) => Shown) {
  const { rows: shown, totalCount } = page(rows, query);
  return { rows: shown.map(show), totalCount, count: totalCount };
}

/** A share in whole percent; of nothing, all is done. */
export const percent = (part: number, whole: number) =>
  whole ? Math.round((part / whole) * 100) : 100;

export const total = (figures: number[]) => figures.reduce((sum, one) => sum + one, 0);

/** The areas whose figures somebody sees. */
export function visibleAreas({ areas }: ServiceWorld, account: Account): Area[] {
  if (account.ticketRights % 10 !== 1) return [];
  const { visibleAreas: ids } = account;
  return areas.all.filter(({ id }) => !ids || ids.includes(id));
}

/** Of these, those that a query names: one area, a list of them or all. */
export function areasAsked(
  service: ServiceWorld,
  account: Account,
  { area_id, area = area_id, areaIds }: Query,
): Area[] {
  const visible = visibleAreas(service, account);
  if (!visible.length) throw new Refusal('您没有查看业务汇总的权限');
  const ids = area && area !== 'all' ? [area] : areaIds?.split(',').filter(Boolean);
  return ids?.length ? visible.filter(({ id }) => ids.includes(id)) : visible;
}

/** Who keeps devices running in these areas, or the one of them whom a query names. */
export const engineersAsked = (
  { accounts, areas }: ServiceWorld,
  asked: Area[],
  { engineer_id }: Query = {},
): Account[] =>
  accounts.filter(
    (one) =>
      one.supportLine &&
      asked.includes(areas.ofEngineer(one)) &&
      (!engineer_id || String(one.person.h_people_id) === engineer_id),
  );

/** A row for each area, in which the area's engineers are counted together. */
export const byArea = <Figures>(
  service: ServiceWorld,
  asked: Area[],
  measure: (engineers: Account[], area: Area) => Figures,
) =>
  asked.map((area) => ({
    id: area.id,
    name: area.name,
    ...measure(engineersAsked(service, [area]), area),
  }));

/** A row for each engineer, who stands below area and line. */
export function byEngineer<Figures>(
  service: ServiceWorld,
  asked: Area[],
  measure: (engineer: Account) => Figures,
) {
  const groupOf = (engineer: Account) =>
    `${service.areas.ofEngineer(engineer).name}${engineer.supportLine}`;
  const engineers = asked.flatMap((area) => engineersAsked(service, [area]));
  return {
    result: 1,
    horgName: [...new Set(engineers.map(groupOf))],
    list: engineers.map((engineer) => ({
      horgName: groupOf(engineer),
      engineer_id: engineer.person.h_people_id,
      engineer_name: engineer.person.name,
      ...measure(engineer),
    })),
  };
}
