import { Component, booleanAttribute, inject, input } from '@angular/core';
import { Check } from '../../models/checks';
import { linesOf } from '../../models/lines';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { FlowActions } from '../flow-actions';
import { FlowRecordNum } from '../flow-record-num';
import type { DealFormPage } from './deal-form-page';

interface Numbered {
  /** Who signs: "0" the head office, "1" a branch. */
  contract_subscriber?: string;
  n_contract_num?: number | string;
}

/** Zero is none. */
export const HAS_NUMBER: Check<Numbered> = [
  ({ n_contract_num }) => n_contract_num && String(n_contract_num) !== '0',
  '请生成合同号!',
  'n_contract_num',
];

/** A new number from the server; nothing when none came, which the user has been told. */
export async function drawnNumber(
  actions: FlowActions,
  name: string,
  ask: () => Promise<(number | string)[] | null>,
) {
  const failed = () => actions.toast(`抱歉,${name}生成失败，请重新生成！`);
  const reply = await actions.once(ask, failed);
  if (reply === undefined) return undefined;
  const [number] = linesOf(reply);
  if (number && String(number) !== '-1') return number;
  failed();
  return undefined;
}

/** Gives a contract its number: `<contract-number required [page]="this" />`. */
@Component({
  selector: 'contract-number',
  imports: [FlowRecordNum],
  template: `
    @let forms = page().forms!;
    <flow-record-num
      typed
      label="合同号"
      column="n_contract_num"
      button="生成合同号"
      textKey="name"
      [required]="required() && page().opens('n_contract_num')"
      [options]="options()"
      [(value)]="forms.n_contract_num"
      (generate)="getN_contract_num()"
    />
  `,
})
export class ContractNumber<Fields extends Numbered> {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(FlowActions);
  readonly page = input.required<DealFormPage<Fields>>();
  /** Projects draw their numbers elsewhere. */
  readonly path = input('contractpur');
  readonly required = input(false, { transform: booleanAttribute });
  /** Numbers that were set aside are chosen; without any, a new one is made. */
  readonly options = input<object[]>();

  async getN_contract_num() {
    const { forms, instance } = this.page();
    const { h_people_id, h_org_relation_id } = instance!;
    const number = await drawnNumber(this.actions, '合同号', () =>
      this.erp.getCommonUrlInfo(`/api/v1/workflow/${this.path()}/getAUTO_N_CONTRACT_NUM`, {
        isKG: forms!.contract_subscriber,
        userId: h_people_id,
        hOrgRelationId: h_org_relation_id as string,
      }),
    );
    if (number) forms!.n_contract_num = number;
  }
}
