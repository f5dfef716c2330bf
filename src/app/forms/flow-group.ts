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
        <ion-icon name="chevron-down" [class.closed]="!open()" />{{ title() }}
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
      display: flex;
      align-items: center;
      justify-content: space-between;
      min-height: 44px;
      padding: 0 16px 0 10px;
    }

    button {
      flex: 1;
      display: flex;
      align-items: center;
      gap: 6px;
      min-height: 44px;
      border: 0;
      background: none;
      font: inherit;
      font-weight: 600;
      text-align: left;
      color: var(--ion-color-primary);
    }

    ion-icon {
      flex: none;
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
