/*
 * Fills in progress feedback and acceptance notes for projects whose customer has an id. Each
 * entry is signed by the first manager who sees the project's area, and a project without such a
 * manager gets none. Remainders of the project's index choose texts and dates, so the same list of
 * projects gives the same pattern.
 */
import type { Company } from '../company';
import { daysAfter, now } from '../time';
import { visibleAreas } from './selections';
import type { ServiceWorld } from '.';

const PROGRESS = [
  '设备已到货，本月开始实施',
  '客户机房改造延期，顺延两周',
  '实施完成，等待客户测试',
];
const ACCEPTANCE = ['验收资料已提交，等待客户签字', '客户要求补充测试报告', '与客户约定月底验收'];

/** What managers have said of some projects in the last three months. */
export function seedFeedback(service: ServiceWorld, company: Company): void {
  const { acceptances, accounts, areas, feedbacks } = service;
  const managers = accounts.filter((one) => visibleAreas(service, one).length);
  company.projects
    .filter(({ customer }) => customer.id)
    .forEach((project, index) => {
      const area = areas.ofProject(project);
      const by = managers.find((one) => visibleAreas(service, one).includes(area));
      if (!by) return;
      const at = (days: number) => daysAfter(now(), -days);
      // Older entries are added before newer ones. Index 7 gets progress from 47 days ago and
      // acceptance notes from 62 and 31 days ago, plus one without a date of its own. Index 5 gets
      // progress from 45 and 5 days ago and one acceptance note.
      if (index % 3) feedbacks.add(project, by, PROGRESS[index % 3], at(40 + index));
      if (index % 4 === 1) feedbacks.add(project, by, PROGRESS[(index + 1) % 3], at(index % 9));
      if (index % 4) acceptances.write(project, by, ACCEPTANCE[index % 3], at(62));
      if (index % 4 > 1) acceptances.write(project, by, ACCEPTANCE[(index + 1) % 3], at(31));
      if (index % 4 > 2) acceptances.write(project, by, ACCEPTANCE[(index + 2) % 3]);
    });
}
