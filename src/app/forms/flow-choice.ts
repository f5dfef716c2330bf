import { CUSTOM_ELEMENTS_SCHEMA, Component, booleanAttribute, input } from '@angular/core';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { defineCustomElement } from '@ionic/core/components/ion-select.js';
import { Answer } from '../lists/answer';
import { same, textIn } from '../models/codes';
import { linesOf } from '../models/lines';
import { CodeRow, FlowRow } from './field-row';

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
            (ionChange)="choose($event.detail.value)"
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
export class FlowChoice extends CodeRow {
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

  /** What the record holds is chosen only as long as it is offered, or the options have yet to come. */
  get choices(): Choice[] {
    const rows = this.rows;
    const value = this.value();
    const { from, count, value: before } = this.drawn;
    if (from !== rows || count !== rows?.length || before !== value) {
      const held = [value].flat().filter((each) => String(each ?? '') !== '');
      const offered: Choice[] = rows
        ? rows.map((row) => ({ value: row[this.valueKey()], text: row[this.textKey()] }))
        : held.map((each) => ({ value: each, text: each }));
      const none = this.none();
      if (none !== undefined && !offered.some((option) => same(option.value, none))) {
        offered.unshift({ value: none, text: '-请选择-' });
      }
      this.drawn = { from: rows, count: rows?.length, value, choices: offered };
    }
    return this.drawn.choices;
  }

  get chosen() {
    const values = [this.value()].flat().filter((value) => !this.isNone(value));
    const offered = (value: unknown) => this.choices.some((option) => same(option.value, value));
    const texts = this.choices
      .filter((option) => values.some((value) => same(option.value, value)))
      .map(({ text }) => text);
    const others = values.filter((value) => textIn(value) && !offered(value));
    return [...texts, ...others].join('、');
  }

  /** An option that only asks for a choice looks as a row that nobody has filled in, and is read as one. */
  isNone(value: unknown) {
    const option = this.choices.find((choice) => same(choice.value, value));
    return /^-*请选择-*$/.test(String(option?.text ?? ''));
  }

  protected offers(code: unknown) {
    const isOffered = this.choices.some(({ value }) => same(value, code));
    return !!this.rows && isOffered && !this.isNone(code);
  }

  /** 确定 without a choice, where what the record holds is not offered, changes nothing. */
  choose(chosen: unknown) {
    if (chosen !== undefined) this.value.set(this.asText(chosen));
  }

  /** Codes travel as text, whatever the server's list has them as. */
  asText(chosen: unknown): unknown {
    if (Array.isArray(chosen)) return chosen.map((each) => this.asText(each));
    return typeof chosen === 'number' ? String(chosen) : chosen;
  }

  /** Nothing until the options have come. */
  private get rows() {
    const options = this.options();
    const rows = options instanceof Answer ? options.value : options;
    return rows === undefined ? undefined : linesOf(rows as Record<string, unknown>[] | null);
  }
}
