import { Component, booleanAttribute, input, output } from '@angular/core';

/** One chip: `<list-chip on (click)="turnOrder()">按时间降序</list-chip>`. */
@Component({
  selector: 'list-chip',
  template: `
    <button type="button" [attr.aria-pressed]="on()">
      <span><ng-content /></span>
    </button>
  `,
  styles: `
    button {
      min-height: 44px;
      padding: 0;
      border: 0;
      background: none;
      font: inherit;
      font-size: 13px;
    }

    span {
      display: block;
      padding: 5px 10px;
      border-radius: 14px;
      background: #e9eaee;
      color: #3c4250;
    }

    [aria-pressed='true'] span {
      background: var(--ion-color-danger);
      color: #fff;
    }
  `,
})
export class ListChip {
  readonly on = input(false, { transform: booleanAttribute });
}

/**
 * Ready-made filters of a list, of which at most one is on:
 * `<chip-row [chips]="[['已预约', 'order_flg']]" [(chosen)]="filter.appointment" (chosenChange)="list.reload()" />`.
 * A tap on the chosen one switches it off, and the choice is the empty text, unless one is `needed`.
 */
@Component({
  selector: 'chip-row',
  imports: [ListChip],
  template: `
    @for (chip of chips(); track chip[1]) {
      <list-chip
        [on]="chip[1] === chosen()"
        (click)="chosenChange.emit(chip[1] === chosen() && !needed() ? '' : chip[1])"
      >
        {{ chip[0] }}
      </list-chip>
    }
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 0 8px;
      padding: 0 16px;
    }
  `,
})
export class ChipRow<Value> {
  readonly chips = input.required<[text: string, value: Value][]>();
  readonly chosen = input<Value | ''>('');
  /** At every tap: that on a needed chip which is on asks for its rows anew. */
  readonly chosenChange = output<Value | ''>();
  /** One of them is always on. */
  readonly needed = input(false, { transform: booleanAttribute });
}
