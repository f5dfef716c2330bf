import { CUSTOM_ELEMENTS_SCHEMA, Component, booleanAttribute, input, model } from '@angular/core';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { defineCustomElement } from '@ionic/core/components/ion-select.js';
import { Answer } from '../lists/answer';
import { same } from '../models/codes';
import { FieldRow, FlowRow } from './field-row';

defineCustomElement();

interface Choice {
  value: unknown;
  text: unknown;
}

/**
 * One of several values, or a list of them. Options may name their members otherwise than `value` and `text`, and
 * may be an `Answer` that is still to come: one that failed is asked again by a tap.
 */
@Component({
  selector: 'flow-choice',
  imports: [FlowRow, IonSelectOption],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    @let right = may;
    @if (right.view) {
      <flow-row [row]="this">
        @if (missing && (right.edit || (missing.failure && value()))) {
          <button
            type="button"
            class="empty"
            [attr.aria-label]="label()"
            [disabled]="missing.loading"
            (click)="missing.ask()"
          >
            {{ missing.loading ? '加载中...' : '加载失败，点击重试' }}
          </button>
        } @else if (right.edit) {
          <ion-select
            interface="alert"
            justify="end"
            toggle-icon="chevron-forward"
            ok-text="确定"
            cancel-text="取消"
            placeholder="请选择"
            [class.empty]="isNone(value())"
            [attr.aria-label]="label()"
            [interfaceOptions]="{ header: label() }"
            [multiple]="multiple()"
            [compareWith]="same"
            [value]="value()"
            (ionChange)="value.set($event.detail.value)"
          >
            @for (option of choices; track option.value) {
              <ion-select-option [value]="option.value">{{ option.text }}</ion-select-option>
            }
          </ion-select>
        } @else {
          <span class="text">{{ chosen }}</span>
        }
      </flow-row>
    }
  `,
})
export class FlowChoice extends FieldRow {
  readonly value = model<unknown>();
  readonly multiple = input(false, { transform: booleanAttribute });
  readonly options = input<object[] | Answer<object[]> | undefined | null>([]);
  readonly valueKey = input('value');
  readonly textKey = input('text');
  /** The value with which the user takes a choice back: of a first option, -请选择-, unless the server offers one. */
  readonly none = input<unknown>();
  readonly same = same;
  private drawn: { from?: unknown; count?: number; value?: unknown; choices: Choice[] } = {
    choices: [],
  };

  /** The options that have not come. */
  get missing() {
    const options = this.options();
    return options instanceof Answer && !options.value ? options : undefined;
  }

  /** A value that the options lack is a choice, too, once they have come: it is what the record holds. */
  get choices(): Choice[] {
    const rows = this.rows;
    const value = this.value();
    const { from, count, value: before } = this.drawn;
    if (from !== rows || count !== rows?.length || before !== value) {
      const offered: Choice[] = (rows ?? []).map((option) => ({
        value: option[this.valueKey()],
        text: option[this.textKey()],
      }));
      const none = this.none();
      if (none !== undefined && !offered.some((option) => same(option.value, none))) {
        offered.unshift({ value: none, text: '-请选择-' });
      }
      const held = [value].flat().filter((each) => String(each ?? '') !== '');
      const lacks = (each: unknown) => !offered.some((option) => same(option.value, each));
      const unknown = rows ? held.filter(lacks) : [];
      const choices = [...offered, ...unknown.map((each) => ({ value: each, text: each }))];
      this.drawn = { from: rows, count: rows?.length, value, choices };
    }
    return this.drawn.choices;
  }

  get chosen() {
    const values = [this.value()].flat().filter((value) => !this.isNone(value));
    return this.choices
      .filter((option) => values.some((value) => same(option.value, value)))
      .map(({ text }) => text)
      .join('、');
  }

  /** An option that only asks for a choice looks as a row that nobody has filled in, and is read as one. */
  isNone(value: unknown) {
    const option = this.choices.find((choice) => same(choice.value, value));
    return /^-*请选择-*$/.test(String(option?.text ?? ''));
  }

  private get rows() {
    const options = this.options();
    return (options instanceof Answer ? options.value : options) as
      Record<string, unknown>[] | undefined | null;
  }
}
