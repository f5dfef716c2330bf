import { Component, inject, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { isComposing } from '../models/typed';
import { Overlays } from '../navigation/overlays';

/**
 * The filters of a list, sliding in over it from the right. The rows are the page's, bound to its filter:
 * `<filter-menu [(open)]="filtering" (apply)="list.reload()" (clear)="…">
 *    <flow-text label="客户" [(value)]="list.filter.customer" />
 *  </filter-menu>`
 */
@Component({
  selector: 'filter-menu',
  imports: [IonButton],
  template: `
    <div class="shade" (click)="open.set(false)"></div>
    <section role="dialog" tabindex="-1" aria-label="筛选" [inert]="!open()">
      <h2>筛选</h2>
      <div class="filters" (keydown.enter)="entered($any($event))"><ng-content /></div>
      <footer>
        <ion-button expand="block" fill="outline" (click)="clear.emit()">重置</ion-button>
        <ion-button expand="block" (click)="search()">确定</ion-button>
      </footer>
    </section>
  `,
  styleUrl: './filter-menu.scss',
  host: { '[class.open]': 'open()' },
})
export class FilterMenu {
  readonly open = model(false);
  readonly apply = output();
  /** The page empties its filter. */
  readonly clear = output();

  constructor() {
    inject(Overlays).follow(this.open);
  }

  /** In a text of several lines it parts them. */
  entered(key: KeyboardEvent) {
    if (!(key.target instanceof HTMLInputElement) || isComposing(key)) return;
    // Or it presses what has the focus once the menu has closed.
    key.preventDefault();
    this.search();
  }

  search() {
    this.open.set(false);
    this.apply.emit();
  }
}
