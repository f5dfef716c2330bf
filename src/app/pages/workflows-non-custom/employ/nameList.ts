import { Component, booleanAttribute, inject, input } from '@angular/core';
import type { ShownList } from '../../../lists/paged-rows';
import { EmptyTap, PickList } from '../../../lists/pick-list';
import { ModalPage } from '../../../navigation/modal-pages';

/** What a page with such a list closes with. */
export type Chosen<Row> = { operation: 'cancel' } | { operation: 'select'; data?: Row };

/** A pick list whose rows are names: `<name-list title="岗位" [list]="positions" />`. */
@Component({
  selector: 'name-list',
  imports: [PickList],
  template: `
    <pick-list
      [emptyTap]="emptyTap()"
      [title]="title()"
      [empty]="empty()"
      [list]="list()"
      (confirm)="page.close({ operation: 'select', data: $event })"
      (leave)="leave($event)"
    >
      <ng-template let-row>{{ row.name }}</ng-template>
    </pick-list>
  `,
})
export class NameList<Row extends { name: string }> {
  readonly page = inject<ModalPage<Chosen<Row>>>(ModalPage);
  readonly title = input.required<string>();
  readonly list = input.required<ShownList<Row>>();
  readonly empty = input('没有符合条件的记录');
  /** 确认 without a choice is a choice, too: none. */
  readonly none = input(false, { transform: booleanAttribute });
  readonly emptyTap = input<EmptyTap>('leaves');

  leave(confirmed: boolean) {
    void this.page.close({ operation: confirmed && this.none() ? 'select' : 'cancel' });
  }
}
