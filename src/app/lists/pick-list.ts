import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  OnChanges,
  SimpleChanges,
  TemplateRef,
  contentChild,
  input,
  model,
  output,
} from '@angular/core';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { addIcons } from 'ionicons';
import { ellipseOutline, radioButtonOn } from 'ionicons/icons';
import { PageQuery, PageReply } from '../models/server-reply';
import { PAGE_PARTS } from '../navigation/page-parts';
import { EmptyList } from './empty-list';
import { ListSearch } from './list-search';
import { PagedList } from './paged-list';
import { Segment } from './segment';

addIcons({
  'ellipse-outline': ellipseOutline,
  'radio-button-on': radioButtonOn,
});

/**
 * A page that searches a server list and lets the user choose one row of it:
 * `<pick-list title="…" key="h_people_id" [list]="people" (confirm)="…" (leave)="…">
 *    <ng-template let-row>{{ row.name }}</ng-template>
 *  </pick-list>`
 * `confirm` gives the chosen row, or nothing when none is chosen.
 */
@Component({
  selector: 'pick-list',
  imports: [
    EmptyList,
    IonInfiniteScroll,
    IonInfiniteScrollContent,
    IonRefresher,
    IonRefresherContent,
    ListSearch,
    IonSegmentButton,
    NgTemplateOutlet,
    PAGE_PARTS,
    Segment,
  ],
  templateUrl: './pick-list.html',
  styleUrl: './pick-list.scss',
  host: { class: 'ion-page' },
})
export class PickList<Row extends object> implements OnChanges {
  readonly title = input('');
  readonly placeholder = input('搜索');
  /** False for a list with filters of its own; their button goes into the slot `end`. */
  readonly searchable = input(true);
  /** Asked for its first page as soon as it is given, also in place of another one. */
  readonly list = input.required<PagedList<Row>>();
  /** Several lists on one page: the page gives the `list` of the `tab`, and each tab keeps its choice. */
  readonly tabs = input<{ value: string; text: string }[]>([]);
  readonly tab = model('');
  /** The member that tells the rows apart. */
  readonly key = input.required<string>();
  readonly confirm = output<Row | undefined>();
  /** Named after the user's way out: the back arrow. */
  readonly leave = output();
  readonly row = contentChild.required<TemplateRef<{ $implicit: Row }>>(TemplateRef);
  private readonly choices: Record<string, string> = {};

  ngOnChanges({ list }: SimpleChanges) {
    if (list) void this.list().reload();
  }

  /** Gone as soon as a fresh search no longer holds its row. */
  get chosen() {
    return this.list().rows.find((row) => this.idOf(row) === this.choices[this.tab()]);
  }

  choose(row: Row) {
    this.choices[this.tab()] = this.idOf(row);
  }

  idOf(row: Row) {
    return String((row as Record<string, unknown>)[this.key()]);
  }
}

/** For servers that answer with a bare list: a full page promises another one. */
export function pageOf<Row>(rows: Row[] | null, { posStart, count }: PageQuery): PageReply<Row> {
  const held = rows ?? [];
  const more = held.length === count ? 1 : 0;
  return { rows: held, totalCount: posStart + held.length + more };
}
