import { Directive } from '@angular/core';
import { product } from '../models/amounts';
import { ModalLineEditor } from './modal-line-editor';

interface Priced {
  /** The price of one. */
  univalence?: unknown;
  qty?: unknown;
  total?: number | string | null;
}

/** Edits a line of goods. Its total follows while price and quantity are typed. */
@Directive()
export abstract class PricedLineEditor<Line extends Priced> extends ModalLineEditor<Line> {
  calcTotal(changed: string) {
    const { univalence, qty } = this.form;
    if (['univalence', 'qty'].includes(changed)) this.form.total = product(univalence, qty);
  }
}
