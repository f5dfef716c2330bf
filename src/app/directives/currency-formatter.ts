import { Directive, ElementRef, inject } from '@angular/core';
import { RMBPipe } from '../pipes/rmb';

/**
 * An input that shows the plain number while the user is in it, and yuan text afterwards. Only the text changes, and
 * an empty field stays empty.
 */
@Directive({
  selector: 'input[CurrencyFormatter]',
  host: { '(focus)': 'showNumber()', '(blur)': 'showMoney()' },
})
export class CurrencyFormatterDirective {
  private readonly money = inject(RMBPipe);
  private readonly input = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  /**
   * What was all selected, as by the Tab key, stays so: typing replaces the amount. The browser tells what is
   * selected only once the field has the focus.
   */
  showNumber() {
    queueMicrotask(() => {
      const { value, selectionStart, selectionEnd } = this.input;
      this.input.value = this.money.parse(value);
      if (selectionStart === 0 && selectionEnd === value.length) this.input.select();
    });
  }

  showMoney() {
    const { value } = this.input;
    this.input.value = value && this.money.transform(value);
  }
}
