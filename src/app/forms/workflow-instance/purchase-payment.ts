import { Directive } from '@angular/core';
import { exactSum } from '../../models/amounts';
import { isOff, isOn } from '../../models/codes';
import { WorkFlowField, WorkflowMeta } from '../../models/workflow';
import { FieldChange } from '../workflow-field/ad-field';
import { FieldLine, LinesForm } from './lines-form';
import { pickedRow } from './meta-form';

/** What the payments for purchases share: a payee, who may be a person, and lines that say what is paid. */
@Directive()
export abstract class PurchasePaymentForm extends LinesForm {
  /** Fields that one picked row fills, whichever it was picked in: its title first, then its display lines. */
  protected abstract readonly rowFields: string[][];
  /** Whom the money goes to: the payee's name first, then the bank and the account. */
  protected abstract readonly payeeFields: string[];

  override setMeta(meta: WorkflowMeta) {
    super.setMeta(meta);
    const isPerson = this.field('CHECKBOX1');
    if (!isPerson) return;
    if (this.paysPerson) {
      isPerson.value = true;
      this.typePayee();
    } else if (!isPerson.value) isPerson.value = false;
  }

  override changeField(change: FieldChange, field: WorkFlowField) {
    super.changeField(change, field);
    const [payee, ...account] = this.payeeFields;
    if (field.sql === 'CHECKBOX1') {
      this.typePayee();
      this.empty(this.payeeFields);
    } else if (field.sql === payee && this.paysPerson && !this.isPicked(field.value)) {
      // What was typed of the account is the person's own.
      this.empty(account.filter((sql) => !isOff(this.field(sql)?.canNotInput)));
    }
  }

  protected override takeRow(field: WorkFlowField) {
    const { title, detail } = pickedRow(field);
    const group = this.rowFields.find((fields) => fields.includes(field.sql ?? ''));
    if (!group) return;
    const texts = [title, ...detail];
    // A person who is paid for a supplier's contract does not get the supplier's account.
    const keeps = this.paysPerson && !this.payeeFields.includes(field.sql!) ? this.payeeFields : [];
    const filled = group.map((sql, index) => [sql, texts[index]]);
    this.fill(Object.fromEntries(filled.filter(([sql]) => !keeps.includes(sql))));
  }

  private get paysPerson() {
    return isOn(this.field('CHECKBOX1')?.value);
  }

  /** A person's name is typed, a company is picked. */
  private typePayee() {
    const payee = this.field(this.payeeFields[0]);
    if (payee) payee.canNotInput = !this.paysPerson;
  }

  /** The name came with a row, and so did the account. */
  private isPicked(name: unknown) {
    return this.payeeFields.some((sql) => this.field(sql)?.paramText === name);
  }

  /** Nobody gets money on the account of the payee before. */
  private empty(fields: string[]) {
    this.fill(Object.fromEntries(fields.map((sql) => [sql, ''])));
  }
}

/** What the fields of that key come to in all lines. */
export function totalOf(lines: FieldLine[], sql: string) {
  const amounts = lines.map((line) => ({ value: line.find((field) => field.sql === sql)?.value }));
  return exactSum(amounts, 'value');
}
