import { Component, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';

addIcons({ 'chevron-down': chevronDown });

/**
 * A part of a form under its own title, which folds it away:
 * `<flow-group title="付款明细"><ion-button heading …>新增</ion-button> rows </flow-group>`.
 */
@Component({
  selector: 'flow-group',
  imports: [IonIcon],
  template: `
    <header>
      <button type="button" [attr.aria-expanded]="open()" (click)="open.set(!open())">
        {{ title() }}<ion-icon name="chevron-down" [class.closed]="!open()" />
      </button>
      <ng-content select="[heading]" />
    </header>
    @if (open()) {
      <section><ng-content /></section>
    }
  `,
  styles: `
    :host {
      display: block;
      margin: 12px 0;
    }

    header {
      position: relative;
      display: flex;
      align-items: center;
      gap: 8px;
      min-height: 44px;
      padding: 0 44px 0 16px;
    }

    button {
      flex: 1;
      min-height: 44px;
      padding: 6px 0;
      border: 0;
      background: none;
      font: inherit;
      font-weight: 600;
      text-align: left;
      text-wrap: balance;
      color: var(--ion-color-primary);
    }

    /* Behind all that stands in the title, and as large as a finger. */
    ion-icon {
      position: absolute;
      top: calc(50% - 22px);
      right: 2px;
      padding: 14px;
      transition: transform 0.2s;
    }

    .closed {
      transform: rotate(-90deg);
    }

    section {
      display: flow-root;
      background: var(--ion-background-color);
      border-top: 1px solid var(--line);
    }
  `,
})
export class FlowGroup {
  readonly title = input.required<string>();
  readonly open = model(true);
}
