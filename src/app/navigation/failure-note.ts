import { Component, input, output } from '@angular/core';

/** Why something did not come, and the way to ask for it again. */
@Component({
  selector: 'failure-note',
  template: `
    <span role="alert">{{ reason() }}</span>
    <button type="button" (click)="again.emit()">重试</button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 4px;
      margin: 36px 0;
      padding: 4px 16px;
      color: var(--quiet-text);
    }

    span {
      overflow-wrap: anywhere;
    }

    button {
      flex: none;
      min-height: 44px;
      padding: 0 12px;
      border: 0;
      background: none;
      font: inherit;
      color: var(--ion-color-primary);
    }
  `,
})
export class FailureNote {
  readonly reason = input.required<string>();
  readonly again = output();
}
