/*
 * Spreads a picked dialog row over the fields of a position change. `MetaForm.changeField` calls
 * `takeRow` once a field's value equals the id of the picked row, and the field's key then selects
 * the person, the target or a name with its id.
 */
import { Component } from '@angular/core';
import { WorkFlowField } from '../../models/workflow';
import { MetaFields, MetaForm, pickedRow } from './meta-form';

const PERSON_FIELDS = ['DIALOG_TEXT1', 'SELECT1', 'SELECT2', 'SELECT4', 'TEXT11'];
const TARGET_FIELDS = ['SELECT5', 'SELECT6', 'SELECT7'];

/** Fields that show a picked name, each with the field that keeps its id. */
const ID_FIELDS: Record<string, string> = {
  DIALOG_TEXT3: 'DIALOG_TEXT4',
  DIALOG_TEXT16: 'DIALOG_TEXT17',
  DIALOG_TEXT9: 'DIALOG_TEXT10',
  DIALOG_TEXT13: 'DIALOG_TEXT14',
  TEXT15: 'DIALOG_TEXT27',
  DIALOG_TEXT15: 'DIALOG_TEXT26',
};

/** Moves an employee to another position: who, from where, to where and under whom. */
@Component({
  selector: 'change-position',
  imports: [MetaFields],
  template: '<meta-fields [form]="this" />',
})
export class ChangePositionComponent extends MetaForm {
  protected override takeRow(field: WorkFlowField) {
    const sql = field.sql ?? '';
    const { id, title, detail, hide } = pickedRow(field);
    if (PERSON_FIELDS.includes(sql)) {
      // The leading comma skips `detail[0]`; the parts are known by place alone, so their order
      // must match the dialog's.
      const [, post, branch, unit, department] = detail;
      const person = {
        DIALOG_TEXT1: title,
        DIALOG_TEXT2: id,
        SELECT1: branch,
        SELECT2: unit,
        SELECT4: department,
        TEXT11: post,
        DIALOG_TEXT19: hide[4],
      };
      // `toldBy` empties a part that this row lacks only if an earlier row had told it or it was
      // picked here.
      this.fill(this.toldBy(person, field));
    } else if (TARGET_FIELDS.includes(sql)) {
      const [unit, department] = detail;
      const target = { SELECT5: title, SELECT6: unit, SELECT7: department, DIALOG_TEXT25: id };
      this.fill(this.toldBy(target, field));
    } else if (Object.hasOwn(ID_FIELDS, sql)) {
      this.fill({ [sql]: title, [ID_FIELDS[sql]]: id });
    }
  }
}
