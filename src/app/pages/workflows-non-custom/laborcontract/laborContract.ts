import { Component } from '@angular/core';
import { FREE } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { APPROVE, INBOX } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { RecordRow } from '../../../forms/record-rows';
import { Renewal, demands } from './renewal';
import { renewalRows } from './renewalRows';

/** Decides whether an employee's labour contract is renewed. */
@Component({
  selector: 'page-labor-contract',
  imports: [FORM_PARTS],
  providers: FLOW_ACTIONS,
  template: `
    <flow-frame [page]="this" [attachments]="false">
      @if (forms) {
        <flow-group title="劳动合同信息">
          <record-rows [rows]="rows" [record]="forms" />
        </flow-group>
      }
    </flow-frame>
  `,
})
export class laborContractPage extends NonCustomFormPage<Renewal> {
  readonly flow: FlowForm = {
    ...INBOX,
    unnamed: FREE,
    named: 'first',
    path: 'laborContract',
    showId: 53,
    store: 'query',
    flowName: '劳动合同续签流程',
    audit: 'small',
  };

  rows: RecordRow<Renewal>[] = [];

  protected override afterLoad() {
    this.rows = renewalRows(this);
  }

  /** What a node has to decide stands before the opinion; 提交 only passes on what is there. */
  protected override beforeOpinion(oper: number) {
    const node = String(this.instance?.['note_name'] ?? '');
    return this.check(demands(this.version, node, oper === APPROVE)) && super.beforeOpinion(oper);
  }

  /** The server finds the record by its flow; this name is that of another form. */
  protected override getFormParam() {
    return { ...super.getFormParam(), wformSalaryBoouspayId: this.pid };
  }
}
