import { Component, input, model, output } from '@angular/core';

export interface FigureTab {
  value: string;
  title: string;
  figure: string;
}

/**
 * Choices with a figure each: the words choose, the figure opens what it counts.
 * `<figure-tabs [tabs]="tabs" [(tab)]="kind" (open)="showAll($event)" />`
 */
@Component({
  selector: 'figure-tabs',
  template: `
    @for (each of tabs(); track each.value) {
      <div [class.chosen]="each.value === tab()">
        <button
          type="button"
          [attr.aria-pressed]="each.value === tab()"
          (click)="tab.set(each.value)"
        >
          {{ each.title }}
        </button>
        @if (each.figure) {
          <button type="button" class="figure" (click)="open.emit(each.value)">
            {{ each.figure }}
          </button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 4px;
      padding: 6px;
      border-top: 1px solid var(--line);
    }

    div {
      flex: 1;
      min-width: 0;
      display: flex;
      flex-direction: column;
      border-radius: 8px;
      background: var(--page-background);
    }

    .chosen {
      box-shadow: inset 0 0 0 1.5px var(--ion-color-primary);
    }

    button {
      min-height: 44px;
      padding: 0 2px;
      border: 0;
      background: none;
      font: inherit;
      font-size: 14px;
      color: inherit;
    }

    /* Two targets, whose texts stand together. */
    [aria-pressed] {
      padding-top: 16px;
    }

    .chosen [aria-pressed] {
      font-weight: 600;
    }

    .figure {
      padding-bottom: 16px;
      font-size: 13px;
      overflow-wrap: anywhere;
      color: var(--ion-color-primary);
    }
  `,
})
export class FigureTabs {
  readonly tabs = input.required<FigureTab[]>();
  readonly tab = model.required<string>();
  readonly open = output<string>();
}
