import { Component, Directive, input } from '@angular/core';
import { FlowGroup } from '../flow-group';
import { isOn, isThere } from '../../models/codes';
import { linesOf } from '../../models/lines';
import { WorkFlowField, WorkflowMeta } from '../../models/workflow';
import type { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { ADFieldComponent, FieldChange, isChangeable } from '../workflow-field/ad-field';

/** What the generic flow screen asks of the form that it hosts. */
export interface WorkflowInstanceComponent {
  /** Called before the form is first drawn; the form edits the screen's own record. */
  setMeta(meta: WorkflowMeta): void;
  setFlowOptions(workflowProvider: WorkflowProvider): void;
  /** Whether the user can change anything in it. */
  readonly editable: boolean;
  /** Asked before every footer action but 回退. A form that refuses has shown why. */
  validMeta(): boolean;
  /** Asked before the opinion on a submit, or on sending the flow back. A form that refuses has told why. */
  mayDecide?(back: boolean): boolean | Promise<boolean>;
}

/** A form that is drawn from the fields of its record's main form. */
@Directive()
export abstract class MetaForm implements WorkflowInstanceComponent {
  meta!: WorkflowMeta;
  /** False while the user has folded the fields away. */
  open = true;
  protected workflowProvider!: WorkflowProvider;
  /** Keys of the fields that hold what a picked row has told. */
  private readonly told = new Set<string | undefined>();

  setMeta(meta: WorkflowMeta) {
    this.meta = meta;
    // A saved form may have been filled by rows, too.
    if (isOn(meta.instance.w_flow_instance_id))
      for (const { sql } of this.fields) this.told.add(sql);
  }

  setFlowOptions(workflowProvider: WorkflowProvider) {
    this.workflowProvider = workflowProvider;
  }

  get fields(): WorkFlowField[] {
    return linesOf(this.meta.forms?.forms);
  }

  get editable() {
    return this.fields.some(isChangeable);
  }

  field(sql: string) {
    return this.fields.find((field) => field.sql === sql);
  }

  /** The begin of what ends with the field's date. */
  beginOf(_field: WorkFlowField): unknown {
    return undefined;
  }

  /** A field has another value, by whomever. Forms that fill further fields go on from here. */
  changeField(_change: FieldChange, field: WorkFlowField) {
    if (!isOn(field.empty)) field.hasError = isMissing(field.value) || field.value === 0;
    // A picked row's id stands in the field at first. What the form filled in is no pick.
    if (field.paramid === undefined || field.value !== field.paramid) return;
    this.takeRow(field);
  }

  /** A dialog row was picked into the field. Forms that keep its parts in several fields fill them. */
  protected takeRow(_field: WorkFlowField) {
    // The field alone holds what was picked.
  }

  validMeta() {
    const complete = markMissing(this.fields);
    // What is missing has to be seen.
    if (!complete) this.open = true;
    return complete;
  }

  /**
   * Writes the values into the fields of those keys, as what they show and what they stand for. What a picked row
   * lacks is emptied: it would be that of the row before.
   */
  protected fill(values: Record<string, unknown>) {
    for (const [sql, value = ''] of Object.entries(values)) {
      const field = this.field(sql);
      if (field) Object.assign(field, { text: value, value });
    }
  }

  /**
   * What the row of a colleague changes, picked into that field: it brings what it tells, and empties what only the row
   * before had told. Anything else that it lacks came with the form, or from the user.
   */
  protected toldBy(row: Record<string, unknown>, picked: WorkFlowField) {
    const changed: Record<string, unknown> = {};
    for (const [sql, value] of Object.entries(row)) {
      const told = this.told.delete(sql) || sql === picked.sql;
      if (isThere(value)) this.told.add(sql);
      if (isThere(value) || told) changed[sql] = value ?? '';
    }
    return changed;
  }
}

/** Marks the required fields that show and have no value. True when none is missing. */
export function markMissing(fields: WorkFlowField[]) {
  const missing = fields.filter(
    ({ empty, display, value }) => !isOn(empty) && isOn(display) && isMissing(value),
  );
  for (const field of missing) field.hasError = true;
  return !missing.length;
}

function isMissing(value: unknown) {
  return value === '' || value === null || value === undefined;
}

/** The dialog row that was picked into a field. */
export function pickedRow(field: WorkFlowField) {
  const { paramid, paramText, detail, hide } = field;
  return {
    id: paramid ?? '',
    title: paramText ?? '',
    detail: linesOf(detail),
    hide: linesOf(hide),
  };
}

/** The rows of a form's main fields: `<meta-fields [form]="this" />`. */
@Component({
  selector: 'meta-fields',
  imports: [ADFieldComponent, FlowGroup],
  template: `
    <flow-group title="流程主表" [(open)]="form().open">
      <ng-content />
      @for (field of form().fields; track $index) {
        <ad-field
          [fieldMeta]="field"
          [begin]="form().beginOf(field)"
          (changeEmitter)="form().changeField($event, field)"
        />
      }
    </flow-group>
  `,
})
export class MetaFields {
  readonly form = input.required<MetaForm>();
}
