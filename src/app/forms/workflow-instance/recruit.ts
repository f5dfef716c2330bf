import { Component } from '@angular/core';
import { FlowArea } from '../field-rows';
import { SHOWN } from '../field-row';
import { WorkFlowField, WorkflowMeta } from '../../models/workflow';
import { FieldChange } from '../workflow-field/ad-field';
import { MetaFields, MetaForm } from './meta-form';

const REASONS: Record<string, string> = {
  0: '预算内新增',
  1: '离职替换',
  2: '转岗替换',
  3: '预算外新增',
  4: '转岗替换',
};

/** Asks for a new colleague. */
@Component({
  selector: 'recruit-request',
  imports: [FlowArea, MetaFields],
  template: `
    <meta-fields [form]="this">
      <flow-area label="招聘原因" [right]="locked" [value]="recruitment_reasons" />
    </meta-fields>
  `,
})
export class RecruitComponent extends MetaForm {
  readonly locked = SHOWN;
  recruitment_reasons = '';

  override setMeta(meta: WorkflowMeta) {
    super.setMeta(meta);
    this.recruitment_reasons = reasonText(
      this.field('TEXT58')?.value,
      this.field('TEXTAREA59')?.value,
    );
  }

  override changeField(change: FieldChange, field: WorkFlowField) {
    super.changeField(change, field);
    // The picker leaves the person's id; the server wants the name here and the id beside it.
    if (field.sql !== 'DIALOG_TEXT7' || Number.isNaN(Number(field.value))) return;
    this.fill({ DIALOG_TEXT8: field.value });
    field.value = field.text;
  }
}

export function reasonText(code: unknown, explanation: unknown) {
  const reason = REASONS[String(code ?? '')] ?? '';
  const explained = reason && explanation && String(code) !== '0';
  return explained ? `${reason}(${explanation})` : reason;
}
