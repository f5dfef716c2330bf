import { TestBed } from '@angular/core/testing';
import { FlowMoney } from './flow-money';

describe('flow-money', () => {
  function open(value: unknown) {
    const fixture = TestBed.createComponent(FlowMoney);
    fixture.componentRef.setInput('value', value);
    fixture.detectChanges();
    const input = (fixture.nativeElement as HTMLElement).querySelector('input')!;
    const typed = (text: string) => {
      input.value = text;
      input.dispatchEvent(new Event('input'));
      fixture.detectChanges();
      return fixture.componentInstance.value();
    };
    return { fixture, input, typed };
  }

  /** The browser is done with the focus. */
  const entered = () => new Promise((done) => setTimeout(done));

  it('shows the number while the user is in it and money afterwards, and keeps the amount', async () => {
    const { fixture, input } = open(2000);
    expect(input.value).toBe('￥2,000.00');
    input.dispatchEvent(new Event('focus'));
    await entered();
    expect(input.value).toBe('2000');
    input.dispatchEvent(new Event('blur'));
    expect(input.value).toBe('￥2,000.00');
    expect(fixture.componentInstance.value()).toBe(2000);
  });

  it('keeps an amount selected that is so once the user has come into it', async () => {
    const { input } = open(2000);
    input.dispatchEvent(new Event('focus'));
    input.select();
    await entered();
    expect([input.selectionStart, input.selectionEnd]).toEqual([0, '2000'.length]);
  });

  it('starts empty without an amount', () => expect(open(undefined).input.value).toBe(''));

  it.each([
    ['1234.5', '1234.5', '￥1,234.50'],
    ['1,234', '1234', '￥1,234.00'],
    ['0.999', '0.99', '￥0.99'],
    ['0', '0', '￥0.00'],
    ['012.5', '12.5', '￥12.50'],
    ['', '', ''],
    ['-', '', ''],
    ['12元', '12', '￥12.00'],
    ['１２。5', '12.5', '￥12.50'],
    ['1.2.3', '1.2', '￥1.20'],
  ])('takes "%s" as "%s" and then shows %s', (text, amount, shown) => {
    const { fixture, input, typed } = open('7');
    expect(typed(text)).toBe(amount);
    input.dispatchEvent(new Event('blur'));
    fixture.detectChanges();
    expect(input.value).toBe(shown);
  });
});
