import {
  CUSTOM_ELEMENTS_SCHEMA,
  Component,
  booleanAttribute,
  inject,
  input,
  model,
  output,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonIcon } from '@ionic/angular/ion-icon';
import { defineCustomElement as defineToggle } from '@ionic/core/components/ion-toggle.js';
import { addIcons } from 'ionicons';
import { chevronForward, closeCircle } from 'ionicons/icons';
import { DatedText } from '../components/dated-text';
import { FilterMenu } from '../lists/filter-menu';
import { plainAmount } from '../models/amounts';
import { isOn, same } from '../models/codes';
import { dateText } from '../models/local-time';
import { isNumber, typedNumber, withoutBlanks } from '../models/typed';
import { numberText } from '../pipes/money';
import type { DateKind } from './date-panel';
import { DatePicker } from './date-picker';
import { CodeRow, FieldRow, FlowRow } from './field-row';

addIcons({ 'chevron-forward': chevronForward, 'close-circle': closeCircle });
defineToggle();

/** A value that is only shown. */
@Component({
  selector: 'flow-note',
  imports: [DatedText, FlowRow],
  template: `
    @if (may.view) {
      <flow-row [row]="this">
        <dated-text class="text" [text]="value()" />
      </flow-row>
    }
  `,
})
export class FlowNote extends FieldRow {
  readonly value = input<unknown>('');
}

/** A line of text, or a number: `<flow-text label="参加人数" column="PEOPLE" type="number" [(value)]="forms.people" />`. */
@Component({
  selector: 'flow-text',
  imports: [FlowRow, FormsModule, IonIcon],
  template: `
    @let right = may;
    @if (right.view) {
      <flow-row [stacked]="type() === 'code'" [row]="this">
        @if (right.edit) {
          <input
            [type]="type() === 'tel' || type() === 'email' ? type() : 'text'"
            [attr.inputmode]="type() === 'number' ? 'decimal' : null"
            [attr.aria-label]="label()"
            [class.misread]="misread"
            [placeholder]="placeholder()"
            [ngModel]="plain"
            (ngModelChange)="enter($event)"
            (blur)="typed = undefined"
            (click)="pick.emit()"
          />
          @if (clearable() && value()) {
            <button type="button" class="clear" aria-label="清空" (click)="value.set('')">
              <ion-icon name="close-circle" />
            </button>
          }
        } @else {
          <span class="text">{{ type() === 'number' ? numberText(value()) : value() }}</span>
        }
      </flow-row>
    }
  `,
})
export class FlowText extends FieldRow {
  readonly value = model<unknown>('');
  /**
   * A number stands in a field for text: browsers drop what they can't read of one, and turn it with the wheel. A code
   * may be long, but has no blanks: a table from which it is pasted may bring some.
   */
  readonly type = input<'text' | 'code' | 'number' | 'tel' | 'email'>('text');
  readonly placeholder = input('请输入');
  /** It can be emptied with a tap, as all filters can. */
  readonly clearable = input(!!inject(FilterMenu, { optional: true }), {
    transform: booleanAttribute,
  });
  /** A tap, for a text that can also be chosen from a list. */
  readonly pick = output();

  readonly numberText = numberText;
  /** Stands in the field as it is until the user leaves it: written anew, the field would lose its caret. */
  typed?: string;
  /** How that was read. */
  private entered = '';

  /** "1,200.50" shows without its comma. What the record holds stays as it came. */
  get plain() {
    const value = this.value();
    const numeric = this.type() === 'number';
    // Of a count, the record holds 5 for "05", and nothing for "0".
    const isTyped = same(value, this.entered) || (numeric && Number(value) === +this.entered);
    if (this.typed !== undefined && isTyped) return this.typed;
    return numeric ? plainAmount(value) : value;
  }

  /** The user has typed "3-5" for a number. What came so from a server is not theirs to mend. */
  get misread() {
    const { entered } = this;
    return this.type() === 'number' && !!entered && entered === this.value() && !isNumber(entered);
  }

  /** Numbers travel as text. */
  enter(typed: string) {
    const read = {
      number: typedNumber,
      code: withoutBlanks,
      tel: withoutBlanks,
      text: String,
      email: String,
    };
    this.typed = typed;
    this.entered = read[this.type()](typed);
    this.value.set(this.entered);
  }
}

/** Several lines of text. */
@Component({
  selector: 'flow-area',
  imports: [FlowRow, FormsModule],
  template: `
    @let right = may;
    @if (right.view) {
      <flow-row stacked [row]="this">
        @if (right.edit) {
          <textarea
            rows="3"
            [attr.aria-label]="label()"
            [placeholder]="placeholder()"
            [ngModel]="value()"
            (ngModelChange)="value.set($event)"
          ></textarea>
        } @else {
          <span class="text">{{ value() }}</span>
        }
      </flow-row>
    }
  `,
})
export class FlowArea extends FieldRow {
  readonly value = model<unknown>('');
  readonly placeholder = input('请输入');
}

/** Opens a list to choose from: `<flow-pick label="项目" [value]="forms.name" (pick)="chooseProject()" />`. */
@Component({
  selector: 'flow-pick',
  imports: [DatedText, FlowRow, IonIcon],
  template: `
    @let right = may;
    @if (right.view) {
      <flow-row [row]="this">
        @if (right.edit) {
          <button
            type="button"
            [class.empty]="!value()"
            [attr.aria-label]="label()"
            [attr.aria-labelledby]="labelId + ' ' + valueId"
            (click)="pick.emit()"
          >
            <dated-text [id]="valueId" [text]="value() || '请选择'" /><ion-icon
              name="chevron-forward"
            />
          </button>
        } @else {
          <dated-text class="text" [text]="value()" />
        }
      </flow-row>
    }
  `,
})
export class FlowPick extends FieldRow {
  readonly value = input<unknown>('');
  readonly pick = output();
}

const SHOWN_LENGTHS = { year: 4, month: 7, date: 10, datetime: 16, second: 19 };

/** A date, a time of day or both, a month or a year, as the server writes them. */
@Component({
  selector: 'flow-date',
  imports: [FlowPick],
  template: `
    <flow-pick
      [label]="label()"
      [right]="may"
      [required]="required()"
      [hasError]="hasError()"
      [value]="shown"
      (pick)="choose()"
    />
  `,
})
export class FlowDate extends FieldRow {
  private readonly picker = inject(DatePicker);
  readonly value = model<unknown>('');
  readonly kind = input<DateKind>('date');
  /** The first day that can be chosen, where it is not the usual one. */
  readonly from = input('');
  /** The begin of what ends with this date: where the wheels stand as long as there is none. */
  readonly begin = input<unknown>();

  get shown() {
    return this.asShown(this.value());
  }

  private asShown(value: unknown) {
    const text = dateText(value);
    const kind = this.kind();
    // 8:05
    if (kind === 'time') return text.replace(/^0?(\d+:\d+).*/, '$1');
    return text.slice(0, SHOWN_LENGTHS[kind]);
  }

  async choose() {
    // Of the begin, only what the row shows: its seconds are its own.
    const start = String(this.value() || this.asShown(this.begin()));
    const chosen = await this.picker.pick(this.label(), this.kind(), start, this.from());
    // The day that stands there already is no change, however the server has written it.
    if (chosen && !dateText(this.value()).startsWith(chosen)) this.value.set(chosen);
  }
}

/**
 * On or off. `<flow-toggle label="付款对象为个人" on="Y" off="N" [(value)]="forms.is_personal" />` holds the
 * server's own codes; without them it holds true and false.
 */
@Component({
  selector: 'flow-toggle',
  imports: [FlowRow],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    @let right = may;
    @if (right.view) {
      <flow-row [row]="this">
        @if (right.edit) {
          <ion-toggle
            [attr.aria-label]="label()"
            [checked]="isOn"
            (ionChange)="value.set($event.detail.checked ? on() : off())"
          />
        } @else {
          <span class="text">{{ isOn ? '是' : '否' }}</span>
        }
      </flow-row>
    }
  `,
})
export class FlowToggle extends CodeRow {
  readonly on = input<unknown>(true);
  readonly off = input<unknown>(false);

  get isOn() {
    if (this.on() !== true) return same(this.value(), this.on());
    return isOn(this.value());
  }

  protected offers(code: unknown) {
    return same(code, this.on()) || same(code, this.off());
  }
}

/** Buttons that belong to the row above: `<flow-buttons><ion-button fill="outline">选择</ion-button></flow-buttons>`. */
@Component({
  selector: 'flow-buttons',
  template: '<ng-content />',
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      justify-content: flex-end;
      gap: 8px;
      /* Over the line of that row. */
      position: relative;
      margin-top: -1px;
      padding: 0 16px 8px;
      border-bottom: 1px solid var(--line);
      background: var(--ion-background-color);
    }
  `,
})
export class FlowButtons {}

/**
 * Opens what stands behind a figure, whoever looks at it:
 * `<flow-link label="项目预算信息" note="¥1,200.00" more="(80%)" (open)="openBudget()" />`.
 */
@Component({
  selector: 'flow-link',
  imports: [IonIcon],
  template: `
    @if (may.view) {
      <button type="button" class="list-row iconed" (click)="open.emit()">
        <span class="texts">
          <span class="label">{{ label() }}</span>
          <span class="notes">
            <span>{{ note() }}</span>
            @if (more()) {
              <span>{{ more() }}</span>
            }
          </span>
        </span>
        <ion-icon name="chevron-forward" />
      </button>
    }
  `,
  styles: `
    button {
      padding-block: 8px;
      font-size: 15px;
    }

    /* A note that has no room beside a long caption stands below it, in one piece. */
    .texts {
      display: flex;
      flex-wrap: wrap;
      column-gap: 12px;
    }

    .label {
      color: var(--caption);
    }

    .notes {
      flex: 1 1 min-content;
      display: flex;
      flex-wrap: wrap;
      justify-content: flex-end;
      column-gap: 8px;
      white-space: nowrap;
    }

    button > ion-icon {
      font-size: 15px;
      color: var(--faint-text);
    }
  `,
})
export class FlowLink extends FieldRow {
  readonly note = input<unknown>('');
  readonly more = input<unknown>('');
  readonly open = output();
}
