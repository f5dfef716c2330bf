import { Directive } from '@angular/core';
import { exactSum } from '../../models/amounts';
import { WorkFlowField, WorkflowMeta } from '../../models/workflow';
import { FieldChange } from '../workflow-field/ad-field';
import { FieldLine, LinesForm } from './lines-form';
import { pickedRow } from './meta-form';

/** What the payments for purchases share: a payee, who may be a person, and lines that say what is paid. */
@Directive()
export abstract class PurchasePaymentForm extends LinesForm {
  /** Fields that one picked row fills, whichever it was picked in: its title first, then its display lines. */
  protected abstract readonly rowFields: string[][];
  /** The first of them is the payee's name. */
  protected abstract readonly payeeFields: string[];

  override setMeta(meta: WorkflowMeta) {
    super.setMeta(meta);
    const isPerson = this.field('CHECKBOX1');
    if (!isPerson) return;
    if (isOn(isPerson.value)) {
      isPerson.value = true;
      this.typePayee(true);
    } else if (!isPerson.value) isPerson.value = false;
  }

  override changeField(change: FieldChange, field: WorkFlowField) {
    super.changeField(change, field);
    if (field.sql === 'CHECKBOX1') {
      this.typePayee(isOn(field.value));
      // Nobody gets money on the account of the payee before.
      this.fill(Object.fromEntries(this.payeeFields.map((sql) => [sql, ''])));
    }
  }

  protected override takeRow(field: WorkFlowField) {
    const { title, detail } = pickedRow(field);
    const group = this.rowFields.find((fields) => fields.includes(field.sql ?? ''));
    const texts = [title, ...detail];
    if (!group || texts.length < group.length) return;
    this.fill(Object.fromEntries(group.map((sql, index) => [sql, texts[index]])));
  }

  /** A person's name is typed, a company is picked. */
  private typePayee(isPerson: boolean) {
    const payee = this.field(this.payeeFields[0]);
    if (payee) payee.canNotInput = !isPerson;
  }
}

/** The server also writes "1". */
function isOn(value: unknown) {
  return value === true || String(value) === '1';
}

/** What the fields of that key come to in all lines. */
export function totalOf(lines: FieldLine[], sql: string) {
  const amounts = lines.map((line) => ({ value: line.find((field) => field.sql === sql)?.value }));
  return exactSum(amounts, 'value');
}
