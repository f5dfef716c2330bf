import { Component, input, model, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';

export interface ListFilter {
  name: string;
  value: string;
}

/** The filters of a list, sliding in over it from the right. */
@Component({
  selector: 'filter-menu',
  imports: [FormsModule, IonButton],
  template: `
    <div class="shade" (click)="open.set(false)"></div>
    <aside [inert]="!open()" aria-label="筛选">
      <h2>筛选</h2>
      <div class="filters">
        @for (filter of filters(); track $index) {
          <label>
            {{ filter.name }}
            <input
              type="search"
              enterkeyhint="search"
              [(ngModel)]="filter.value"
              (keyup.enter)="search()"
            />
          </label>
        }
      </div>
      <footer>
        <ion-button expand="block" fill="outline" (click)="reset()">重置</ion-button>
        <ion-button expand="block" (click)="search()">确定</ion-button>
      </footer>
    </aside>
  `,
  styleUrl: './filter-menu.scss',
  host: { '[class.open]': 'open()' },
})
export class FilterMenu {
  /** The opener's own records: what is typed stays in them. */
  readonly filters = input.required<ListFilter[]>();
  readonly open = model(false);
  readonly apply = output();

  reset() {
    for (const filter of this.filters()) filter.value = '';
  }

  search() {
    this.open.set(false);
    this.apply.emit();
  }
}
