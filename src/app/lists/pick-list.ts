import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  DoCheck,
  OnChanges,
  SimpleChanges,
  TemplateRef,
  ViewEncapsulation,
  booleanAttribute,
  computed,
  contentChild,
  inject,
  input,
  model,
  output,
} from '@angular/core';
import { addIcons } from 'ionicons';
import { ellipseOutline, radioButtonOn } from 'ionicons/icons';
import { Messages } from '../navigation/messages';
import { PAGE_PARTS } from '../navigation/page-parts';
import { ListSearch, SearchCancel } from './list-search';
import { PagedRows, ShownList } from './paged-rows';
import { TabStrip } from './tab-strip';

addIcons({
  'ellipse-outline': ellipseOutline,
  'radio-button-on': radioButtonOn,
});

/**
 * A page that searches a server list and lets the user choose one row of it:
 * `<pick-list title="…" [list]="people" (confirm)="…" (leave)="…">
 *    <ng-template let-row>{{ row.name }}</ng-template>
 *  </pick-list>`
 * Buttons for the title bar come with `slot="end"`, choices that narrow the list as an `<ion-toolbar filters>`,
 * and buttons beside 确认 as `<ion-button footer>`: all of them behind the template of the rows.
 */
@Component({
  selector: 'pick-list',
  imports: [ListSearch, NgTemplateOutlet, PAGE_PARTS, PagedRows, TabStrip],
  templateUrl: './pick-list.html',
  styleUrl: './pick-list.scss',
  encapsulation: ViewEncapsulation.None,
  host: { class: 'ion-page' },
})
export class PickList<Row extends object> implements DoCheck, OnChanges {
  private readonly messages = inject(Messages);
  readonly title = input('');
  /** Asked for its first page as soon as it is given, also in place of another one, unless it `waits` for a search. */
  readonly list = input.required<ShownList<Row>>();
  readonly waits = input(false, { transform: booleanAttribute });
  readonly empty = input('没有符合条件的记录');
  readonly following = input('努力加载中');

  readonly searchable = input(true);
  readonly placeholder = input('搜索');
  readonly cancel = input<SearchCancel>('all');
  /** Where the search text stands in a filter that is more than this text. */
  readonly searched = input('name');

  /** Several lists on one page: the page gives the `list` of the `tab`, and each tab keeps its choice. */
  readonly tabs = input<{ value: string; text: string }[]>([]);
  readonly tab = model('');
  readonly titles = computed(() => this.tabs().map(({ text }) => text));
  readonly tabIndex = computed(() => this.tabs().findIndex(({ value }) => value === this.tab()));

  /** One choice for the whole page, which stays when a search or another tab no longer shows its row. */
  readonly keep = input(false, { transform: booleanAttribute });
  /** Without one of these, 确认 stands only while a row is chosen. With a text it stands below all rows, and tells that text … */
  readonly missing = input('');
  /** … in an alert, not a toast … */
  readonly alerts = input(false, { transform: booleanAttribute });
  /** … also where there are none. */
  readonly always = input(false, { transform: booleanAttribute });
  /** Or it leaves, as the back arrow does, with rows or without, and `always` before they have come, too. */
  readonly mayLeave = input(false, { transform: booleanAttribute });
  readonly color = input('primary');
  readonly label = input('确认');
  /**
   * The page's own words for 确认, such as 添加. It then stands also without rows, an alert tells what is `missing`,
   * and every search starts without a choice.
   */
  readonly act = input('');
  /** A second way out, beside it: 关闭. */
  readonly close = input('');
  readonly confirm = output<Row>();
  /** Named after the user's way out: the back arrow. True: 确认 without a choice. */
  readonly leave = output<boolean>();

  readonly row = contentChild.required<TemplateRef<{ $implicit: Row }>>(TemplateRef);
  private readonly choices: Record<string, Row> = {};
  private rows?: Row[];
  /** The row that is chosen, while the list holds it. */
  held?: Row;

  ngOnChanges({ list }: SimpleChanges) {
    if (!list) return;
    this.list().keeps = !this.act();
    if (!this.list().touched && !this.waits()) void this.list().reload();
  }

  /** A search brings new records: the choice is the one that says all the same. */
  ngDoCheck() {
    const { rows } = this.list();
    if (rows === this.rows) return;
    this.rows = rows;
    const { choice } = this;
    const said = this.act() ? undefined : JSON.stringify(choice);
    this.held =
      rows.find((row) => row === choice) ?? rows.find((row) => JSON.stringify(row) === said);
  }

  get text() {
    const filter = this.list().filter as string | Record<string, string>;
    return typeof filter === 'string' ? filter : (filter[this.searched()] ?? '');
  }

  set text(text: string) {
    const list = this.list();
    if (typeof list.filter === 'string') list.filter = text;
    else (list.filter as Record<string, string>)[this.searched()] = text;
  }

  get chosen() {
    return this.held ?? (this.keep() ? this.choice : undefined);
  }

  choose(row: Row) {
    this.choices[this.place] = row;
    this.held = row;
  }

  confirmed() {
    const { chosen } = this;
    if (chosen) this.confirm.emit(chosen);
    else if (this.mayLeave()) this.leave.emit(true);
    else if (this.act() || this.alerts()) void this.messages.alert({ title: this.missing() });
    else if (this.missing()) void this.messages.toast(this.missing());
  }

  /** 确认 can be tapped. */
  get ready() {
    const { rows, touched } = this.list();
    if (this.act() || this.chosen || (this.mayLeave() && this.always())) return true;
    return this.mayLeave() || this.always() ? touched : !!this.missing() && rows.length > 0;
  }

  private get choice(): Row | undefined {
    return this.choices[this.place];
  }

  private get place() {
    return this.keep() ? '' : this.tab();
  }
}
