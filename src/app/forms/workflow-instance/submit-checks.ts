import { Injectable, inject } from '@angular/core';
import Big from 'big.js';
import { Query } from '../../auth/transport';
import { FlowActions } from '../flow-actions';
import { getNowFormatDate } from '../flow-bodies';
import { WFlowNoteoper } from '../../models/flow';
import { OutlayDetail, ReimbursementLimit } from '../../models/outlay';
import { ServerReply } from '../../models/server-reply';
import { WorkflowMeta } from '../../models/workflow';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { OUTLAY_PHONE, OUTLAY_TRAFFIC, limitsOf, lineProblem, monthOf } from './outlay-quota';

const API_LOAD_ACCUMULATE = '/api/v1/workflow/custom/load_accumulate';
const API_CHECK_OUTLAY_REPEAT = '/api/v1/workflow/outlay/checkOutLayRepeat';
const API_GET_TRAFFIC_SUM = '/api/v1/workflow/outlay/getTrafficSum';

/** What the outsourced-purchase payment says of advance funding (SELECT6). */
const NO_FUNDING = '1';
const FUNDING = '2';
const FUNDING_NOT_CHOSEN = '3';

/** A check that cannot be made ends the action without a word. */
const untold = () => undefined;

/** The business rules that two custom flows must meet before anybody is asked for an opinion. */
@Injectable()
export class SubmitChecks {
  private readonly erp = inject(WorkflowProvider);
  private readonly flow = inject(FlowActions);
  private key = '';
  private meta!: WorkflowMeta;
  /** The payment amount when the screen was opened. */
  private payAmount_old: unknown;

  open(key: string, meta: WorkflowMeta) {
    this.key = key;
    this.meta = meta;
    if (key === 'process1000200') this.payAmount_old = this.field('NUMBERBOX3')?.value;
  }

  /** Another amount needs another look at the advance funding. */
  beforeSave() {
    if (this.key === 'process1000200') this.forgetFunding();
  }

  /** False when a rule is broken; the user has been told. */
  async mayDecide(back: boolean): Promise<boolean> {
    if (this.key === 'process1000200') return this.checkFunding();
    if (this.key === 'cost' && !back) return this.checkOutlay();
    return true;
  }

  /** An applicant may draw on the company's advance funding only as far as it reaches. */
  private async checkFunding() {
    const choice = String(this.field('SELECT6')?.value ?? '');
    if (choice === FUNDING_NOT_CHOSEN) {
      this.flow.alert('请选择是否垫资！');
      return false;
    }
    this.forgetFunding();
    const rest = this.field('TEXT15');
    const history = this.meta.instance['wFlowNoteoperList'] as WFlowNoteoper[] | undefined;
    const node = history?.[0]?.note_NOW;
    if (choice !== FUNDING || (node && node !== '申请人') || !rest || rest.value) return true;
    const funding = await this.loadFunding();
    if (!funding) return false;
    const residue = subtract(funding.amount, this.field('NUMBERBOX3')?.value);
    if (Number(residue) < 0) {
      if (Number(funding.isSubCompnay) === 1) {
        this.flow.toast('垫资费用已超标,流程不可提交');
        return false;
      }
      if (!(await this.flow.confirm(`剩余垫资金额为${residue},是否确认提交吗?`))) return false;
    }
    rest.value = residue;
    return true;
  }

  private forgetFunding() {
    const rest = this.field('TEXT15');
    const amount = this.field('NUMBERBOX3')?.value;
    const changed = Number(amount ?? '') !== Number(this.payAmount_old ?? '');
    if (rest && (changed || String(this.field('SELECT6')?.value) === NO_FUNDING)) rest.value = '';
  }

  /** Nothing when the server cannot tell. */
  private loadFunding() {
    const { w_flow_instance_id, company_id } = this.meta.instance;
    const query = {
      id: w_flow_instance_id,
      year: getNowFormatDate(),
      companyId: company_id,
    };
    return this.flow.once(async () => {
      const reply = await this.erp.getCommonUrlInfo<ServerReply>(API_LOAD_ACCUMULATE, query);
      return JSON.parse(reply.message ?? '') as { amount: number; isSubCompnay: number | string };
    }, untold);
  }

  /** A reimbursement needs its number, and its traffic and phone costs must fit the quotas. */
  private async checkOutlay() {
    const forms = (this.meta.forms ?? {}) as {
      outlay_num?: unknown;
      wFormOutlayDetailList?: OutlayDetail[];
    };
    const rights = (this.meta['columnList'] ?? []) as { name: string; edit: unknown }[];
    const numbered = rights.filter((column) => column.name === 'outlay_num').at(-1)?.edit;
    if (numbered && (forms.outlay_num ?? null) === null) {
      this.flow.alert('请生成报销单号！');
      return false;
    }
    const limits = (this.meta['reimbursementLimitList'] ?? []) as ReimbursementLimit[];
    const lines = forms.wFormOutlayDetailList ?? [];
    const problem = await this.flow.once(() => this.findOutlayProblem(lines, limits), untold);
    if (problem) this.flow.alert('错误提示', problem);
    return problem === '';
  }

  private async findOutlayProblem(lines: OutlayDetail[], limits: ReimbursementLimit[]) {
    const traffic = new Map<string, { sum: number | string; quota: number }>();
    for (const line of lines) {
      const month = monthOf(line);
      const problem = lineProblem(line, lines, limits);
      if (problem) return month + problem;
      const type = Number(line.outlay_type);
      if (type === OUTLAY_PHONE) {
        const refusal = await this.askOutlay(API_CHECK_OUTLAY_REPEAT, {
          outlay_type: type,
          outlay_date: month,
        });
        if (refusal) return refusal;
      }
      const quota = Number(limitsOf(line, limits)[0]?.quota_traffic);
      if (type === OUTLAY_TRAFFIC && quota) {
        const before = traffic.get(month);
        const money = line.outlay_money || 0;
        const sum = before ? new Big(before.sum).plus(money).toFixed(2) : money;
        traffic.set(month, { sum, quota: before?.quota ?? quota });
      }
    }
    for (const [month, { sum, quota }] of traffic) {
      const refusal = await this.askOutlay(API_GET_TRAFFIC_SUM, {
        outlay_date: month,
        quota_traffic: quota,
        thisFlowSum: sum,
      });
      if (refusal) return refusal;
    }
    return '';
  }

  /** The server also knows what other flows have claimed. Gives its refusal, or nothing. */
  private async askOutlay(path: string, query: Query) {
    const { h_people_id, w_flow_instance_id } = this.meta.instance;
    const reply = await this.erp.getCommonUrlInfo<ServerReply>(path, {
      ...query,
      h_people_id,
      w_flow_instance_id: w_flow_instance_id ?? -1,
    });
    return Number(reply.result) === 0 ? reply.message || '报销检查未通过' : '';
  }

  private field(sql: string) {
    return this.meta.forms?.forms?.find((field) => field.sql === sql);
  }
}

/** Exact, with as many decimals as the longer of the two has. */
export function subtract(a: unknown, b: unknown) {
  const decimals = (value: unknown) => String(value ?? '').split('.')[1]?.length ?? 0;
  const difference = new Big(String(a || 0)).minus(String(b || 0));
  return difference.toFixed(Math.max(decimals(a), decimals(b)));
}
