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
  private entering?: ReturnType<typeof setTimeout>;

  /**
   * What was all selected, as by the Tab key, stays so: typing replaces the amount. The browser tells what is
   * selected only once it is done with the focus.
   */
  showNumber() {
    const { value: money } = this.input;
    this.entering = setTimeout(() => {
      const { value, selectionStart, selectionEnd } = this.input;
      // Somebody has typed at once.
      if (value !== money) return;
      this.input.value = this.money.parse(value);
      if (selectionStart === 0 && selectionEnd === value.length) this.input.select();
    });
  }

  showMoney() {
    clearTimeout(this.entering);
    const { value } = this.input;
    this.input.value = value && this.money.transform(this.money.parse(value));
  }
}
