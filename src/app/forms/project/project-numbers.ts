/*
 * Lets the user fill in a project's number, its contract number and its signing customer, writing
 * straight into the record that the page holds. A project number is either picked from those set
 * aside or drawn from the server, and a customer is either typed as a code or picked in a modal
 * page. Both ways to a customer end in setCustomer, which keeps code, id and name together.
 */
import { Component, inject, input } from '@angular/core';
import { linesOf } from '../../models/lines';
import { ModalPages } from '../../navigation/modal-pages';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { ContractNumber, drawnNumber } from '../deals/contract-number';
import { FlowNote } from '../field-rows';
import { FlowActions } from '../flow-actions';
import { FlowRecordNum } from '../flow-record-num';
import type { ProjectFormPage } from './project-form-page';
import type { ChosenCustomer } from './project-record';

const API_MAX_CODE = '/api/v1/workflow/contract/getMaxN_CONTRACTINFO_CODE';

/** Gives a project its number, that of its contract, and the customer who signs. */
@Component({
  selector: 'project-numbers',
  imports: [ContractNumber, FlowNote, FlowRecordNum],
  template: `
    @let forms = page().forms!;
    <flow-record-num
      typed
      label="项目号"
      column="n_contractinfo_code"
      button="生成项目号"
      textKey="name"
      [options]="choicesOf('n_contractinfo_code_options')"
      [(value)]="forms.n_contractinfo_code"
      (generate)="getN_contractinfo_code()"
    />
    <contract-number
      path="contract"
      [page]="page()"
      [options]="choicesOf('n_contract_num_options')"
    />
    <flow-record-num
      typed
      label="客户编码"
      button="设置签约客户"
      [right]="page().right('n_contractinfo_code', 'customer_code')"
      [value]="forms.customer_code"
      (valueChange)="setCustomer($event)"
      (generate)="getCustomer_code()"
    />
    <flow-note label="客户名称" column="n_contractinfo_code" [value]="forms.customer_name" />
  `,
})
export class ProjectNumbers {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(FlowActions);
  private readonly modals = inject(ModalPages);
  readonly page = input.required<ProjectFormPage>();

  /** Numbers that were set aside are chosen; without any, a new one is made. */
  choicesOf(list: 'n_contractinfo_code_options' | 'n_contract_num_options') {
    const page = this.page();
    // The right to the contract number decides for both lists, so project numbers are not offered
    // for choice either while that column is closed.
    const chooses =
      page.instance!['note_name'] === page.numberingNode && page.opens('n_contract_num');
    const { [list]: choices } = page.forms!;
    // Missing and empty lists both give undefined, so the rows need to tell only two cases apart.
    return chooses && linesOf(choices).length ? choices : undefined;
  }

  async getN_contractinfo_code() {
    const number = await drawnNumber(this.actions, '项目号', () =>
      this.erp.getCommonUrlInfo(API_MAX_CODE, { DEPART_BY_PROPOSER: 'P' }),
    );
    // When no number was drawn, the record keeps the one it had.
    if (number) this.page().forms!.n_contractinfo_code = number;
  }

  async getCustomer_code() {
    const chosen = await this.modals.open<ChosenCustomer>('customerSelectPage');
    // Covers a page that closes without a result as well as one that reports 'cancel'; either way
    // the customer stays as it was.
    if (chosen?.operation !== 'select') return;
    const { c_bpartnercode, c_bpartner_id, name } = chosen.row;
    this.setCustomer(c_bpartnercode, c_bpartner_id, name);
  }

  /** A typed code is no longer that of the customer who was chosen. */
  setCustomer(customer_code: unknown, customer_code_id: unknown = '', customer_name = '') {
    // Typing passes the code alone, so the defaults overwrite the id and name of the earlier
    // customer. Picking a row passes all three.
    Object.assign(this.page().forms!, { customer_code, customer_code_id, customer_name });
  }
}
