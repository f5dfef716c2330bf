import { Component, input, output, viewChild } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { IonLabel } from '@ionic/angular/ion-label';

/** A line of a form: a tap opens it, a swipe to the left offers to delete it. The slot `end` holds its amount. */
@Component({
  selector: 'swipe-row',
  imports: [IonItem, IonItemOption, IonItemOptions, IonItemSliding, IonLabel],
  template: `
    <ion-item-sliding [disabled]="!removable()">
      <ion-item button detail="false" (click)="choose.emit()">
        <ion-label><ng-content /></ion-label>
        <span slot="end"><ng-content select="[end]" /></span>
      </ion-item>
      @if (removable()) {
        <ion-item-options side="end">
          <ion-item-option color="danger" (click)="delete()">删除</ion-item-option>
        </ion-item-options>
      }
    </ion-item-sliding>
  `,
})
export class SwipeRow {
  readonly removable = input(false);
  readonly choose = output();
  readonly remove = output();
  private readonly sliding = viewChild.required(IonItemSliding);

  async delete() {
    await this.sliding().close();
    this.remove.emit();
  }
}
