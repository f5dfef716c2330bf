import { Component, OnInit, inject } from '@angular/core';
import { Flags, TemplateCard } from '../../../forms/template-card';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { CardTemplate, ViewType } from '../../../models/card-template';
import { rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

type Row = Record<string, unknown>;

/** What the page closes with. */
export type ChosenRow = { operation: 'cancel' } | { operation: 'select'; row: Row };

/** Chooses one row of a server list that the opener names, laid out by a template. */
@Component({
  selector: 'page-common-select',
  imports: [PickList, TemplateCard],
  template: `
    <pick-list
      [title]="labelDefList.title"
      [placeholder]="labelDefList.search_title ?? ''"
      [list]="list"
      (confirm)="page.close({ operation: 'select', row: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-row>
        <template-card
          [template]="labelDefList"
          [row]="row"
          [isView]="isView"
          [isEdit]="isEdit"
          [without]="without"
        />
      </ng-template>
    </pick-list>
  `,
  styles: `
    template-card {
      margin: -10px -16px;
      background: none;
    }
  `,
})
export class commonSelectPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<ChosenRow>>(ModalPage);

  labelDefList!: CardTemplate;
  URL = '';
  /** Shown until the server has answered. */
  valueList?: Row[];
  isView: Flags = {};
  isEdit: Flags = {};
  readonly without: ViewType[] = ['text_link'];

  readonly list = new PagedList<Row>(
    10,
    async ({ count, posStart }, text) => {
      const { search_column = '', params = [] } = this.labelDefList;
      const fixed = params
        .filter(({ value_text }) => value_text)
        .map(({ name, value_text }) => [name, value_text!]);
      return rowsIn(
        await this.erp.getCommonUrlInfo<Row[]>(this.URL, {
          [search_column]: text,
          count,
          posStart,
          ...Object.fromEntries(fixed),
        }),
      );
    },
    '',
  );

  ngOnInit() {
    this.list.rows = this.valueList ?? [];
  }
}
