import { BEIJING_BRANCH, HEAD_OFFICE } from '../seed-accounts';
import { departments, divisions } from './units';

/** A place in the organisation. Divisions and departments stand in every company, each under a relation of its own. */
export interface Unit {
  id: number;
  name: string;
  /** 0 above a company. */
  pid: number;
  relation: string;
  /** The names from the company down. */
  path: string;
  division: string;
}

const companies = [HEAD_OFFICE, BEIJING_BRANCH].map(({ ad_org_id: id, name }): Unit => ({
  id,
  name,
  pid: 0,
  relation: String(id),
  path: name,
  division: '',
}));

const below = (company: Unit): Unit[] => [
  ...divisions.map(({ id, name }) => ({
    id,
    name,
    pid: company.id,
    relation: `${company.id}${id}`,
    path: `${company.path}/${name}`,
    division: name,
  })),
  ...departments.map(({ id, name, division, division_id }) => ({
    id,
    name,
    pid: division_id,
    relation: `${company.id}${id}`,
    path: `${company.path}/${division}/${name}`,
    division,
  })),
];

export const organisation: Unit[] = [...companies, ...companies.flatMap(below)];

/** What stands directly below a unit, in the company to which a relation of any level belongs. */
export function unitsBelow(pid: number, relation = ''): Unit[] {
  const company = companies.find(({ id }) => relation.startsWith(String(id))) ?? companies[0];
  return organisation.filter(
    (unit) => unit.pid === pid && (!pid || unit.relation.startsWith(company.relation)),
  );
}
