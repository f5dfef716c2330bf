import {
  CUSTOM_ELEMENTS_SCHEMA,
  Component,
  Directive,
  booleanAttribute,
  computed,
  inject,
  input,
  model,
  output,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { defineCustomElement as defineSelect } from '@ionic/core/components/ion-select.js';
import { defineCustomElement as defineToggle } from '@ionic/core/components/ion-toggle.js';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';
import type { DateKind } from './date-panel';
import { DatePicker } from './date-picker';

addIcons({ 'chevron-forward': chevronForward });
defineSelect();
defineToggle();

/** What the server lets the user do with a field at the current node. */
export interface FieldRight {
  view: boolean;
  edit: boolean;
}

/** Shared constants: a new record at every redraw would redraw every row. */
export const FREE: FieldRight = { view: true, edit: true };
export const SHOWN: FieldRight = { view: true, edit: false };
export const HIDDEN: FieldRight = { view: false, edit: false };

/** What every field row has: its caption, the user's right, and its marks. */
@Directive()
export abstract class FieldRow {
  readonly label = input('');
  readonly right = input<FieldRight>(FREE);
  readonly required = input(false, { transform: booleanAttribute });
  readonly hasError = input(false);
}

const CONTROLS = 'input, textarea, button, ion-select, ion-toggle';

/** The caption and the place for a control. The rows below are what forms use. */
@Component({
  selector: 'flow-row',
  template: `
    <span
      class="label"
      [class.required]="row().required()"
      [textContent]="row().label()"
      (click)="tap(control)"
    ></span>
    <span #control class="control"><ng-content /></span>
  `,
  host: { '[class.error]': 'row().hasError()', '[class.stacked]': 'stacked()' },
})
export class FlowRow {
  readonly row = input.required<FieldRow>();
  readonly stacked = input(false, { transform: booleanAttribute });

  /** A tap on the caption is one on its control. */
  tap(control: HTMLElement) {
    const target = control.querySelector<HTMLElement>(CONTROLS);
    target?.focus();
    target?.click();
  }
}

/** A value that is only shown. */
@Component({
  selector: 'flow-note',
  imports: [FlowRow],
  template: `
    @if (right().view) {
      <flow-row [row]="this">
        <span class="text">{{ value() }}</span>
      </flow-row>
    }
  `,
})
export class FlowNote extends FieldRow {
  readonly value = input<unknown>('');
}

/** A line of text, or a number: `<flow-text label="参加人数" type="number" [(value)]="forms.people" />`. */
@Component({
  selector: 'flow-text',
  imports: [FlowRow, FormsModule],
  template: `
    @if (right().view) {
      <flow-row [row]="this">
        @if (right().edit) {
          <input
            step="any"
            [type]="type()"
            [attr.inputmode]="type() === 'number' ? 'decimal' : null"
            [attr.aria-label]="label()"
            [placeholder]="placeholder()"
            [ngModel]="value()"
            (ngModelChange)="value.set(text($event))"
          />
        } @else {
          <span class="text">{{ value() }}</span>
        }
      </flow-row>
    }
  `,
})
export class FlowText extends FieldRow {
  readonly value = model<unknown>('');
  readonly type = input<'text' | 'number' | 'tel' | 'email'>('text');
  readonly placeholder = input('请输入');

  /** Numbers travel as the text that was typed. */
  text(typed: string | number | null) {
    return typed === null ? '' : String(typed);
  }
}

/** Several lines of text. */
@Component({
  selector: 'flow-area',
  imports: [FlowRow, FormsModule],
  template: `
    @if (right().view) {
      <flow-row stacked [row]="this">
        @if (right().edit) {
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

/** One of several values, or a list of them. Options may name their members otherwise than `value` and `text`. */
@Component({
  selector: 'flow-choice',
  imports: [FlowRow, IonSelectOption],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    @if (right().view) {
      <flow-row [row]="this">
        @if (right().edit) {
          <ion-select
            interface="alert"
            toggle-icon="chevron-forward"
            ok-text="确定"
            cancel-text="取消"
            placeholder="请选择"
            [attr.aria-label]="label()"
            [interfaceOptions]="{ header: label() }"
            [multiple]="multiple()"
            [compareWith]="same"
            [value]="value()"
            (ionChange)="value.set($event.detail.value)"
          >
            @for (option of choices(); track option.value) {
              <ion-select-option [value]="option.value">{{ option.text }}</ion-select-option>
            }
          </ion-select>
        } @else {
          <span class="text">{{ chosen() }}</span>
        }
      </flow-row>
    }
  `,
})
export class FlowChoice extends FieldRow {
  readonly value = model<unknown>();
  readonly multiple = input(false, { transform: booleanAttribute });
  readonly options = input<object[] | undefined | null>([]);
  readonly valueKey = input('value');
  readonly textKey = input('text');

  readonly choices = computed(() =>
    ((this.options() ?? []) as Record<string, unknown>[]).map((option) => ({
      value: option[this.valueKey()],
      text: option[this.textKey()],
    })),
  );

  readonly chosen = computed(() => {
    const values = [this.value()].flat();
    return this.choices()
      .filter((option) => values.some((value) => this.same(option.value, value)))
      .map(({ text }) => text)
      .join('、');
  });

  /** Servers send the same value now as a number, now as text. */
  same(a: unknown, b: unknown) {
    return String(a ?? '') === String(b ?? '');
  }
}

/** A date, a time of day or both, as the server writes them. */
@Component({
  selector: 'flow-date',
  imports: [FlowRow, IonIcon],
  template: `
    @if (right().view) {
      <flow-row [row]="this">
        @if (right().edit) {
          <button
            type="button"
            [class.empty]="!shown()"
            [attr.aria-label]="label()"
            (click)="choose()"
          >
            {{ shown() || '请选择' }}<ion-icon name="chevron-forward" />
          </button>
        } @else {
          <span class="text">{{ shown() }}</span>
        }
      </flow-row>
    }
  `,
})
export class FlowDate extends FieldRow {
  private readonly picker = inject(DatePicker);
  readonly value = model<unknown>('');
  readonly kind = input<DateKind>('date');

  readonly shown = computed(() => {
    const text = String(this.value() ?? '');
    // Down to the minute; times of day come without seconds.
    return text.slice(0, { date: 10, datetime: 16, time: undefined }[this.kind()]);
  });

  async choose() {
    const chosen = await this.picker.pick(this.kind(), String(this.value() ?? ''));
    if (chosen) this.value.set(chosen);
  }
}

/** On or off. */
@Component({
  selector: 'flow-toggle',
  imports: [FlowRow],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    @if (right().view) {
      <flow-row [row]="this">
        <ion-toggle
          [attr.aria-label]="label()"
          [disabled]="!right().edit"
          [checked]="isOn()"
          (ionChange)="value.set($event.detail.checked)"
        />
      </flow-row>
    }
  `,
})
export class FlowToggle extends FieldRow {
  readonly value = model<unknown>(false);
  /** The server also writes "1", "0" and "false". */
  readonly isOn = computed(() => !['', '0', 'false'].includes(String(this.value() ?? '')));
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
      padding: 6px 16px;
      border-bottom: 1px solid var(--line);
    }
  `,
})
export class FlowButtons {}

/** Opens a list to choose from: `<flow-pick label="项目" [value]="forms.name" (pick)="chooseProject()" />`. */
@Component({
  selector: 'flow-pick',
  imports: [FlowRow, IonIcon],
  template: `
    @if (right().view) {
      <flow-row [row]="this">
        @if (right().edit) {
          <button
            type="button"
            [class.empty]="!value()"
            [attr.aria-label]="label()"
            (click)="pick.emit()"
          >
            {{ value() || placeholder() }}<ion-icon name="chevron-forward" />
          </button>
        } @else {
          <span class="text">{{ value() }}</span>
        }
      </flow-row>
    }
  `,
})
export class FlowPick extends FieldRow {
  readonly value = input<unknown>('');
  readonly placeholder = input('请选择');
  readonly pick = output();
}

/**
 * A number that the server gives:
 * `<flow-record-num [right]="right('RECORD_NUM')" [value]="forms.recordNum" (generate)="getRecordNum()" />`.
 */
@Component({
  selector: 'flow-record-num',
  imports: [FlowRow],
  template: `
    @if (right().view) {
      <flow-row [row]="this">
        <span class="text">{{ value() }}</span>
        @if (right().edit) {
          <button type="button" (click)="generate.emit()">生成报销单号</button>
        }
      </flow-row>
    }
  `,
  styles: `
    .text {
      align-self: center;
    }

    button {
      flex: none;
      width: auto;
      margin-left: 12px;
      color: var(--ion-color-primary);
    }
  `,
})
export class FlowRecordNum extends FieldRow {
  override readonly label = input('报销单号');
  readonly value = input<unknown>('');
  readonly generate = output();
}
