import { Directive, inject } from '@angular/core';
import { LineEditors } from '../line-editor';
import { WorkFlowField, WorkflowMeta } from '../../models/workflow';
import { FieldChange } from '../workflow-field/ad-field';
import { MetaForm, pickedRow, takeBlankLine } from './meta-form';

export type PaymentLine = WorkFlowField[];

/** What the payments for purchases share: a payee, who may be a person, and lines that say what is paid. */
@Directive()
export abstract class PurchasePaymentForm extends MetaForm {
  private readonly editors = inject(LineEditors);

  /** The page that edits a line. */
  protected abstract readonly lineEditor: string;
  /** Fields that one picked row fills, whichever it was picked in: its title first, then its display lines. */
  protected abstract readonly rowFields: string[][];
  /** The first of them is the payee's name. */
  protected abstract readonly payeeFields: string[];

  subBtnShow = false;
  private defaultLine: PaymentLine = [];

  override setMeta(meta: WorkflowMeta) {
    super.setMeta(meta);
    this.subBtnShow = Number(meta.isedit) === 1;
    this.defaultLine = takeBlankLine(meta);
    const isPerson = this.field('CHECKBOX1');
    if (!isPerson) return;
    if (isOn(isPerson.value)) {
      isPerson.value = true;
      this.typePayee(true);
    } else if (!isPerson.value) isPerson.value = false;
  }

  get lines(): PaymentLine[] {
    return this.meta.subList?.[0]?.forms ?? [];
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

  createLine() {
    if (this.editors.busy) return;
    const line = structuredClone(this.defaultLine);
    this.lines.push(line);
    this.selectSubForm(line);
  }

  selectSubForm(line: PaymentLine) {
    void this.editors.open(this.lineEditor, line, { subBtnShow: this.subBtnShow }, () => {
      // A line that was left empty is none.
      if (this.subBtnShow && line.every(({ value }) => value === '')) this.deleteLine(line);
    });
  }

  deleteLine(line: PaymentLine) {
    const [items] = this.meta.subList!;
    items.forms = items.forms.filter((each) => each !== line);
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

/** A line's values by the names of their places. */
export function valuesOf<Name extends string>(line: PaymentLine, places: readonly Name[]) {
  const values = places.map((name, index) => [name, line[index]?.value]);
  return Object.fromEntries(values) as Record<Name, unknown>;
}

/** The lines' amounts in plain floating point: only its rounded form is shown, and nothing compares it. */
export function totalOf(lines: PaymentLine[], sql: string) {
  return lines
    .map((line) => line.find((field) => field.sql === sql)?.value)
    .reduce((sum: number, amount) => sum + Number(amount || 0), 0);
}
