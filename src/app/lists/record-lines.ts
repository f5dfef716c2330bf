import { Component, input } from '@angular/core';
import { DatedText, hasDate } from '../components/dated-text';

type Value<Row> = (keyof Row & string) | ((row: Row) => unknown);

/**
 * One text of a line: `['序列号:', 'sn']`. Its value is a member of the record or a function of it, and its look may be
 * a function that gives a CSS colour. With an empty caption, an empty value takes no room.
 */
export type RecordText<Row> = [
  caption: string,
  value: Value<Row>,
  look?: 'red' | 'bold' | ((row: Row) => string | undefined),
];

/** A server may send an empty record for an empty text. */
const plain = (value: unknown) => (typeof value === 'object' ? '' : (value ?? ''));

/** `(value)`, and nothing where there is none. */
export const bracketed =
  <Row extends object>(member: keyof Row & string, caption = '') =>
  (row: Row) => {
    const value = plain(row[member]);
    return value || value === 0 ? `(${caption}${value})` : '';
  };

/** The same where readers know a value by its place: the brackets stay around none. */
export const framed =
  <Row extends object>(member: keyof Row & string, caption = '') =>
  (row: Row) =>
    `(${caption}${plain(row[member])})`;

/**
 * What a list's row says: an array of lines, each an array of its texts:
 * `<record-lines [lines]="[[['产品代号:', 'name', 'red'], ['', 'sku_str']], [['', 'description']]]" [record]="product" />`
 */
@Component({
  selector: 'record-lines',
  imports: [DatedText],
  host: { '[class.long]': 'long' },
  template: `
    @for (line of lines(); track line) {
      <span class="line">
        @for (text of line; track text) {
          @let value = valueOf(text);
          @if (text[0] || value) {
            <span [class]="classOf(text)" [style.color]="colourOf(text)"
              ><span class="caption">{{ text[0] }}</span>
              @if (hasDate(value)) {
                <dated-text [text]="value" />
              } @else {
                <span>{{ value }}</span>
              }</span
            >&ngsp;
          }
        }
      </span>
    }
  `,
  styles: `
    :host {
      display: block;
      /* In a long list, lines outside the screen cost nothing until they come near it. */
      content-visibility: var(--off-screen);
      contain-intrinsic-height: auto 84px;
      font-size: 14px;
      line-height: 1.45;
      text-align: left;
      overflow-wrap: anywhere;
      text-wrap: pretty;
    }

    .line {
      display: block;
    }

    .line:first-child {
      font-size: 15px;
      font-weight: var(--heading, inherit);
    }

    /* A caption stays with the beginning of its value. */
    .line > span {
      display: inline-block;
      max-width: 100%;
    }

    .line > span:has(+ span > .caption:not(:empty)) {
      margin-inline-end: 6px;
    }

    .caption {
      white-space: nowrap;
      /* A wide colon takes no more room than a narrow one. */
      font-feature-settings: 'halt';
      color: var(--caption);
    }

    .bold,
    .red {
      font-weight: 600;
    }

    .red,
    .red .caption {
      color: var(--ion-color-danger);
    }
  `,
})
export class RecordLines<Row extends object> {
  readonly lines = input.required<RecordText<Row>[][]>();
  readonly record = input.required<Row>();
  readonly hasDate = hasDate;

  /** Four lines and more on the screen, where one with many texts takes two. */
  get long() {
    return this.lines().length > 3 || this.lines().flat().length > 5;
  }

  valueOf([, value]: RecordText<Row>) {
    const row = this.record();
    return plain(typeof value === 'function' ? value(row) : row[value]);
  }

  classOf([, , look]: RecordText<Row>) {
    return typeof look === 'string' ? look : '';
  }

  colourOf([, , look]: RecordText<Row>) {
    return typeof look === 'function' ? look(this.record()) : null;
  }
}
