import { Injectable, inject } from '@angular/core';
import { Query } from '../../auth/transport';
import { amountIn, exactSum, plainAmount } from '../../models/amounts';
import { OutlayDetail, ReimbursementLimit } from '../../models/outlay';
import { ServerReply } from '../../models/server-reply';
import { WorkFlowInstance } from '../../models/workflow';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { OUTLAY_PHONE, OUTLAY_TRAFFIC, limitsOf, lineProblem, monthOf } from './outlay-quota';

const API_CHECK_OUTLAY_REPEAT = '/api/v1/workflow/outlay/checkOutLayRepeat';
const API_GET_TRAFFIC_SUM = '/api/v1/workflow/outlay/getTrafficSum';

/** Traffic and phone costs must fit the applicant's quotas, together with what other flows have claimed. */
@Injectable()
export class OutlayClaims {
  private readonly erp = inject(WorkflowProvider);

  /** What is wrong with the first line that breaks a rule, or nothing. */
  async findProblem(
    lines: OutlayDetail[],
    limits: ReimbursementLimit[],
    instance: WorkFlowInstance,
  ) {
    const traffic = new Map<string, { costs: OutlayDetail[]; quota: number }>();
    for (const line of lines) {
      const month = monthOf(line);
      const problem = lineProblem(line, lines, limits);
      if (problem) return month + problem;
      const type = Number(line.outlay_type);
      if (type === OUTLAY_PHONE) {
        const query = { outlay_type: type, outlay_date: month };
        const refusal = await this.ask(API_CHECK_OUTLAY_REPEAT, query, instance);
        if (refusal) return refusal;
      }
      const quota = amountIn(limitsOf(line, limits)[0]?.quota_traffic);
      if (type === OUTLAY_TRAFFIC && quota) {
        const claim = traffic.get(month) ?? { costs: [], quota };
        claim.costs.push(line);
        traffic.set(month, claim);
      }
    }
    for (const [outlay_date, { costs, quota: quota_traffic }] of traffic) {
      const query = { outlay_date, quota_traffic, thisFlowSum: sumText(costs) };
      const refusal = await this.ask(API_GET_TRAFFIC_SUM, query, instance);
      if (refusal) return refusal;
    }
    return '';
  }

  /** Gives the server's refusal, or nothing. */
  private async ask(path: string, query: Query, instance: WorkFlowInstance) {
    const { h_people_id, w_flow_instance_id } = instance;
    const reply = await this.erp.getCommonUrlInfo<ServerReply>(path, {
      ...query,
      h_people_id,
      w_flow_instance_id: w_flow_instance_id ?? -1,
    });
    // Without a word of the server the line has not passed.
    const { result, message } = reply ?? { result: 0 };
    return Number(result) === 0 ? message || '报销检查未通过' : '';
  }
}

/** A single amount goes as it was typed. */
const sumText = (lines: OutlayDetail[]) =>
  lines.length > 1
    ? exactSum(lines, 'outlay_money').toFixed(2)
    : String(plainAmount(lines[0].outlay_money || 0));
