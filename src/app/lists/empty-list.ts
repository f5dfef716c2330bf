import { Component, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { PagedList } from './paged-list';

/** Stands in a list's place while it has no rows: `<empty-list [list]="people" text="没有记录" />`. */
@Component({
  selector: 'empty-list',
  imports: [IonSpinner],
  template: `
    @if (!list().rows.length) {
      @if (list().loading) {
        <ion-spinner class="waiting" />
      } @else if (list().touched) {
        <p class="list-end">{{ text() }}</p>
      }
    }
  `,
})
export class EmptyList {
  readonly list = input.required<Pick<PagedList<unknown, never>, 'rows' | 'loading' | 'touched'>>();
  readonly text = input('没有符合条件的记录');
}
