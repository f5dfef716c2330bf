import { Component, ViewEncapsulation, input, output, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { IonLabel } from '@ionic/angular/ion-label';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';

addIcons({ 'trash-outline': trashOutline });

/** A tap opens it, a swipe to the left offers to delete it. What stands in `[end]` is shown at the right. */
@Component({
  selector: 'swipe-row',
  imports: [IonIcon, IonItem, IonItemOption, IonItemOptions, IonItemSliding, IonLabel],
  template: `
    <ion-item-sliding [disabled]="!removable()">
      <ion-item [button]="opens() || taps()" [detail]="opens()" (click)="tap()">
        <ion-label>
          <!-- The framework has its own way to draw the label itself. -->
          <div class="row"><ng-content /></div>
        </ion-label>
      </ion-item>
      @if (removable()) {
        <ion-item-options side="end">
          <ion-item-option color="danger" (click)="delete()">
            <ion-icon slot="top" name="trash-outline" />删除
          </ion-item-option>
        </ion-item-options>
      }
    </ion-item-sliding>
  `,
  // What the row shows was written elsewhere.
  encapsulation: ViewEncapsulation.None,
  styles: `
    swipe-row ion-item {
      --detail-icon-color: var(--faint-text);
      --detail-icon-font-size: 15px;
      --detail-icon-opacity: 1;

      &::part(detail-icon) {
        margin-inline-end: 0;
      }
    }

    /* Without an arrow behind it, an amount stands above the total of its list. */
    swipe-row ion-item:not(.ion-activatable) ion-label {
      margin-inline-end: 0;
    }

    /* The primary colour, a tenth of it on white. */
    swipe-row.marked ion-item {
      --background: #eaf0fb;
    }

    swipe-row .row {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      column-gap: 12px;
      overflow-wrap: anywhere;
      white-space: normal;
      text-wrap: pretty;

      > * {
        grid-column: 1;
      }

      > [end] {
        grid-area: 1 / 2 / span 9;
        max-width: 45vw;
        text-align: right;
      }

      /* Below a single amount there is room for whole lines. */
      &:not(:has(> [end] > small)) {
        > :nth-child(n + 2):not([end]) {
          grid-column: 1 / -1;
        }

        > [end] {
          grid-row-end: auto;
        }
      }

      /* Several facts share a line as long as they fit. */
      p {
        flex-wrap: wrap;
        gap: 0 8px;
      }

      /* On the narrowest phones, an amount that has no room beside a long name stands below it. */
      @media (max-width: 350px) {
        &:not(:has(> [end] > small)) {
          display: flex;
          flex-wrap: wrap;

          > * {
            order: 2;
            flex: 0 0 100%;
          }

          > :first-child {
            order: 0;
            flex: 1 0 auto;
            max-width: 100%;
          }

          > [end] {
            order: 1;
            flex: none;
            margin-inline-start: auto;
          }
        }
      }

      strong,
      small {
        display: block;
        font-variant-numeric: tabular-nums;
      }

      small {
        color: var(--quiet-text);
      }
    }
  `,
})
export class SwipeRow {
  /** False for a row that only shows. */
  readonly opens = input(true);
  /** A tap counts all the same, though nothing opens. */
  readonly taps = input(false);
  readonly removable = input(false);
  readonly choose = output();
  readonly remove = output();
  private readonly sliding = viewChild.required(IonItemSliding);
  private deleting = false;

  tap() {
    if (this.opens() || this.taps()) this.choose.emit();
  }

  async delete() {
    // A second tap would take the next row.
    if (this.deleting) return;
    this.deleting = true;
    await this.sliding().close();
    this.deleting = false;
    this.remove.emit();
  }
}
