import { dayText, daysAfter } from '../time';
import type { Company } from '.';

const VISITS = [
  '现场勘查，与客户确认机柜位置与供电',
  '设备上架与割接演练',
  '技术交流，澄清方案与报价',
  '验收前的联合测试',
  '与客户项目组例会，确认下一步计划',
];

interface ActivityQuery {
  project: unknown;
  /** "1": the project is a sales opportunity. */
  type: unknown;
  from: string;
  to: string;
}

/** What somebody did for a customer on the days of a trip, on some days twice. */
export function activitiesOf(company: Company, { project, type, from, to }: ActivityQuery) {
  const served =
    String(type) === '1'
      ? company.opportunities.find(({ num }) => num === String(project))
      : company.projects.find(({ id }) => id === String(project));
  if (!served || !from) return [];
  const days: string[] = [];
  // Nobody is away for more than a month.
  for (let day = from; day <= to && days.length < 31;) {
    days.push(day);
    day = dayText(daysAfter(new Date(`${day}T00:00:00`), 1));
  }
  return days.flatMap((day, index) =>
    (index % 3 === 1 ? ['09:30:00', '14:00:00'] : ['10:00:00']).map((time, visit) => ({
      rq: `${day} ${time}`,
      customer: served.customer.name,
      projectname: served.name,
      project_opportunity: served.num,
      gtnr: VISITS[(index + visit) % VISITS.length],
      status: '已完成',
    })),
  );
}
