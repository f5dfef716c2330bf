import { Injectable, inject } from '@angular/core';
import { difference } from '../../models/amounts';
import { same } from '../../models/codes';
import { WFlowNoteoper } from '../../models/flow';
import { ServerReply } from '../../models/server-reply';
import { WorkFlowField, WorkflowMeta } from '../../models/workflow';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { FlowActions } from '../flow-actions';
import { nowText } from '../flow-bodies';

const API_LOAD_ACCUMULATE = '/api/v1/workflow/custom/load_accumulate';

/** What a payment says of advance funding. */
const NO_FUNDING = '1';
const FUNDING = '2';
const NOT_CHOSEN = '3';

interface FundingFields {
  choice?: WorkFlowField;
  amount?: WorkFlowField;
  /** What the payment leaves of the company's funding. */
  rest?: WorkFlowField;
}

/** An applicant may draw on the company's advance funding only as far as it reaches. */
@Injectable()
export class AdvanceFunding {
  private readonly erp = inject(WorkflowProvider);
  private readonly flow = inject(FlowActions);
  private meta!: WorkflowMeta;
  private fields!: FundingFields;
  /** The amounts that the rest belongs to: the one that the flow came with, and the one that was asked about. */
  private opened: unknown;
  private asked: unknown;

  open(meta: WorkflowMeta, fields: FundingFields) {
    this.meta = meta;
    this.fields = fields;
    this.opened = this.asked = fields.amount?.value;
  }

  /** Another amount needs another look. */
  forgetOldRest() {
    const { choice, amount, rest } = this.fields;
    const changed = [this.opened, this.asked].some((before) => difference(before, amount?.value));
    if (rest && (changed || same(choice?.value, NO_FUNDING)))
      this.flow.own(() => (rest.value = ''));
  }

  /** False when the payment may not go on; the user has been told. */
  async mayDecide() {
    const { choice, amount, rest } = this.fields;
    if (same(choice?.value, NOT_CHOSEN)) {
      this.flow.alert('请选择是否垫资！');
      return false;
    }
    if (!same(choice?.value, FUNDING) || !this.isAtApplicant || !rest || rest.value) return true;
    const funding = await this.loadFunding();
    if (!funding) return false;
    const residue = subtract(funding.amount, amount?.value);
    if (Number(residue) < 0) {
      if (same(funding.isSubCompnay, 1)) {
        this.flow.toast('垫资费用已超标,流程不可提交');
        return false;
      }
      if (!(await this.flow.confirm(`剩余垫资金额为${residue},是否确认提交吗?`))) return false;
    }
    this.flow.own(() => (rest.value = residue));
    this.asked = amount?.value;
    return true;
  }

  private get isAtApplicant() {
    const history = this.meta.instance['wFlowNoteoperList'] as WFlowNoteoper[] | undefined;
    return ['', '申请人'].includes(history?.[0]?.note_NOW ?? '');
  }

  private loadFunding() {
    const { w_flow_instance_id: id, company_id: companyId } = this.meta.instance;
    return this.flow.once(
      async () => {
        const query = { id, year: nowText(), companyId };
        const reply = await this.erp.getCommonUrlInfo<ServerReply>(API_LOAD_ACCUMULATE, query);
        return JSON.parse(reply?.message ?? '') as {
          amount: number;
          isSubCompnay: number | string;
        };
      },
      () => this.flow.toast('垫资余额查询失败，请重试'),
    );
  }
}

/** Exact, with as many decimals as the longer of the two has. */
export function subtract(a: unknown, b: unknown) {
  const decimals = (value: unknown) => String(value ?? '').split('.')[1]?.length ?? 0;
  return difference(a, b).toFixed(Math.max(decimals(a), decimals(b)));
}
