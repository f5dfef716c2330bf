/*
 * Creates service requests for accounts with a support line, then reviews those that are old
 * enough. Requests go through `points.request` with the same fields that the form sends, and their
 * own start is passed as the time. The reviews run in a second pass over all points, so requests
 * have to exist first.
 */
import type { Company } from '../company';
import { daysAfter, now, timeText } from '../time';
import { INTERNAL_SUPPORT, REQUEST_TYPES } from '../../src/app/models/service/request-types';
import { ARCHIVED, SENT_BACK } from './points';
import type { ServiceWorld } from '.';

const REQUESTS = [
  '协助客户整理机房设备台账并核对配置',
  '与客户沟通扩容方案并现场勘查',
  '为客户运维人员讲解日常巡检要点',
  '分析核心设备日志并出具报告',
];

/** Two years of work beside tickets, most of it reviewed. */
export function seedPoints({ accounts, points }: ServiceWorld, company: Company): void {
  const projects = company.projects.filter(({ num }) => num.startsWith('ZC'));
  const today = now();
  for (const engineer of accounts.filter(({ supportLine }) => supportLine)) {
    // Over 720 days, a step of 2 makes 360 requests and a step of 14 makes 52, the last of them 2
    // and 6 days ago.
    const every = engineer.username === 'zhenglei' ? 2 : 14;
    for (let index = 0; index * every < 720; index++) {
      const start = daysAfter(today, index * every - 720);
      // Starts fall between 9:30 and 14:30, and the work lasts one to four hours.
      start.setHours(9 + (index % 6), 30, 0, 0);
      const { value: type, factors } = REQUEST_TYPES[index % REQUEST_TYPES.length];
      const project = projects[index % projects.length];
      const opportunity = company.opportunities[index % company.opportunities.length];
      // Indexes 0, 5, 10 and so on belong to a sales opportunity, the others to a project.
      // Internal support names neither, and no customer.
      const forSales = index % 5 === 0;
      points.request(
        engineer,
        {
          tkt_type: type,
          breakdown_id: factors[index % factors.length].value,
          ...(type !== INTERNAL_SUPPORT && {
            ...(forSales ? { sales_opportunity_id: opportunity.id } : { locid: project.id }),
            link_cust: (forSales ? opportunity : project).customer.name,
          }),
          service_start_time: timeText(start),
          service_end_time: timeText(new Date(start.getTime() + (1 + (index % 4)) * 3_600_000)),
          request_context: REQUESTS[index % REQUESTS.length],
        },
        start,
      );
    }
  }

  // Reviews take a few weeks.
  points.all.forEach((point, index) => {
    // A point whose review would lie in the future stays unreviewed; `return` skips just this one.
    const at = daysAfter(point.updated, 20);
    if (at > today) return;
    // Tested first, so index 42, which 6 and 7 both divide, is sent back. Index 7 is archived with
    // one point taken off, index 8 without loss.
    if (index % 6 === 0) {
      points.review(point, SENT_BACK, { note: '处理时间与实际不符，请修改', at });
    } else {
      const late = index % 7 === 0;
      const note = late ? '未按时提交服务单' : '同意';
      points.review(point, ARCHIVED, { note, minus: late ? 1 : 0, at });
    }
  });
}
