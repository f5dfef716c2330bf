import { Component, computed, input } from '@angular/core';

/** A period may take two lines. */
const PERIOD = /^(\d{4}-[^~]*~)(\d{4}-[^~]*)$/;
const DATE = /(\d{4}-\d\d-\d\d)/;

export const hasDate = (text: unknown) => typeof text === 'string' && DATE.test(text);

/** A text that may go on in the next line, but not inside a date: `<dated-text [text]="ticket.created" />`. */
@Component({
  selector: 'dated-text',
  template: `
    @for (part of parts(); track $index) {
      <span [class.half]="parts().length > 1">
        @for (piece of part; track $index) {
          <span [class.date]="$odd">{{ piece }}</span>
        }
      </span>
    }
  `,
  styles: `
    .half {
      display: inline-block;
    }

    .date {
      white-space: nowrap;
    }
  `,
})
export class DatedText {
  readonly text = input.required<unknown>();
  /** Every second piece is a date. */
  readonly parts = computed(() => {
    const text = String(this.text() ?? '');
    return (PERIOD.exec(text)?.slice(1) ?? [text]).map((part) => part.split(DATE));
  });
}
