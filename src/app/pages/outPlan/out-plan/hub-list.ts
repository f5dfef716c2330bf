import { Component, input, model, output } from '@angular/core';
import { RecordRows } from '../../../forms/record-rows';
import { FilterMenu } from '../../../lists/filter-menu';
import { ListSearch } from '../../../lists/list-search';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines } from '../../../lists/record-lines';
import { RowButtons } from '../../../lists/row-buttons';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { HubTab } from './hub-tab';

/** A list of the hub with its search bar, its filters and the buttons of its rows. */
@Component({
  selector: 'hub-list',
  imports: [FilterMenu, ListSearch, PAGE_PARTS, PagedRows, RecordLines, RecordRows, RowButtons],
  template: `
    @let list = tab().list;
    <ion-toolbar>
      <list-search
        cancel="keep"
        [placeholder]="tab().placeholder"
        [(text)]="tab().text"
        (send)="apply.emit()"
      />
    </ion-toolbar>

    <paged-rows [list]="list" [empty]="tab().empty" (refreshed)="choose.emit(undefined)">
      <ng-template let-row>
        <div class="row" [class.chosen]="row === chosen()" (click)="choose.emit(row)">
          <button type="button" (click)="open.emit(row)">
            <record-lines [lines]="tab().lines" [record]="row" />
          </button>
          <row-buttons
            [tapsRow]="true"
            [buttons]="tab().buttons"
            [row]="row"
            (act)="tab().act($event, row)"
          />
        </div>
      </ng-template>
      @if (tab().restriction; as restriction) {
        <p class="restriction">
          {{ restriction }}
          <button type="button" (click)="apply.emit()">显示所有单证</button>
        </p>
      }
    </paged-rows>

    <filter-menu [(open)]="filtering" (apply)="apply.emit()" (clear)="tab().reset()">
      <record-rows [rows]="tab().filters" [record]="list.filter" />
    </filter-menu>
  `,
  styleUrl: './hub-list.scss',
})
export class HubList<Row extends object, Filter extends object> {
  readonly tab = input.required<HubTab<Row, Filter>>();
  readonly chosen = input<Row>();
  readonly filtering = model(false);
  /** Enter in the search bar, 确定 in the menu, and 显示所有单证. */
  readonly apply = output();
  /** Any tap on a row, one on a button included. Pulling the rows down takes the choice back. */
  readonly choose = output<Row | undefined>();
  /** A tap on its text. */
  readonly open = output<Row>();
}
