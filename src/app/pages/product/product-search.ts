import { Component, input, output } from '@angular/core';
import { RecordRow, RecordRows } from '../../forms/record-rows';
import { FilterButton } from '../../lists/filter-button';
import { FilterMenu } from '../../lists/filter-menu';
import { ListSearch } from '../../lists/list-search';
import { PAGE_PARTS } from '../../navigation/page-parts';

/** The rows of a filter menu, whose choices follow one another. */
export interface Filters<Filter> {
  rows: RecordRow<Filter>[];
  changed(member: string, filter: Filter): void;
}

/** The head of a list of products: by their code they are searched at once, by everything else in the filter menu. */
@Component({
  selector: 'product-search',
  imports: [FilterButton, FilterMenu, ListSearch, PAGE_PARTS, RecordRows],
  template: `
    <title-bar [title]="title()">
      <filter-button slot="end" [on]="filtered()" (click)="filtering = true" />
      <ng-content />
      <ion-toolbar>
        <list-search
          placeholder="产品代号"
          cancel="keep"
          [(text)]="filter().pname"
          (send)="send.emit()"
        />
      </ion-toolbar>
    </title-bar>

    <filter-menu [(open)]="filtering" (apply)="send.emit()" (clear)="clear.emit()">
      <record-rows
        [rows]="filters().rows"
        [record]="filter()"
        (changed)="filters().changed($event, filter())"
      />
    </filter-menu>
  `,
  styles: `
    /* Its parts are those of the page. */
    :host {
      display: contents;
    }
  `,
})
export class ProductSearch<Filter extends { pname: string }> {
  readonly title = input.required<string>();
  readonly filter = input.required<Filter>();
  readonly filters = input.required<Filters<Filter>>();
  /** The menu leaves rows out. */
  readonly filtered = input.required<boolean>();
  readonly send = output();
  /** The page empties its filter. */
  readonly clear = output();

  filtering = false;
}
