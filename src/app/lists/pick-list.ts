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

/** When 确认 stands although no row is chosen; the names say what a tap on it then does. */
const EMPTY_TAPS = {
  /** Never. */
  hidden: () => false,
  /** Below rows, it tells what is `missing`. */
  tells: ({ rows }: Listed) => rows.length > 0,
  /** It does so also where nothing was found. */
  'tells-anyway': ({ touched }: Listed) => touched,
  /** Once the list has come, it leaves as the back arrow does. */
  leaves: ({ touched }: Listed) => touched,
  /** It does so also before. */
  'leaves-anytime': () => true,
  /** Below rows, an alert tells what is `missing`. */
  alerts: ({ rows }: Listed) => rows.length > 0,
  /** It does so from the start, and every search begins without a choice. */
  'alerts-anytime': () => true,
};

type Listed = Pick<ShownList<object>, 'rows' | 'touched'>;
export type EmptyTap = keyof typeof EMPTY_TAPS;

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
  /** Said in place of rows, and while the next page is on its way. */
  readonly empty = input('没有符合条件的记录');
  readonly following = input('努力加载中');

  readonly searchable = input(true);
  readonly placeholder = input('搜索');
  /** What 取消 beside the search text does. */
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
  /** Every search begins without a choice. */
  readonly anew = input(false, { transform: booleanAttribute });
  /** 确认: what it does without a choice, what it then tells (nothing, if empty), its colour and its text. */
  readonly emptyTap = input<EmptyTap>('tells');
  readonly missing = input('请选择一条记录');
  readonly color = input('primary');
  readonly label = input('确认');
  /** The text of a second way out, beside it; none without. */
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
    this.list().keeps = !this.startsAnew;
    if (!this.list().touched && !this.waits()) void this.list().reload();
  }

  /** A search brings new records: the choice is the one that says all the same. */
  ngDoCheck() {
    const { rows } = this.list();
    if (rows === this.rows) return;
    this.rows = rows;
    const { choice } = this;
    const said = this.startsAnew ? undefined : JSON.stringify(choice);
    this.held =
      choice &&
      (rows.find((row) => row === choice) ?? rows.find((row) => JSON.stringify(row) === said));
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

  /** Where only a search brings rows, or each begins anew, nothing may be taken that was chosen for another text. */
  search() {
    if (this.waits() || this.startsAnew) {
      delete this.choices[this.place];
      this.held = undefined;
    }
    void this.list().reload();
  }

  choose(row: Row) {
    this.choices[this.place] = row;
    this.held = row;
  }

  confirmed() {
    const { chosen } = this;
    const tap = this.emptyTap();
    if (chosen) this.confirm.emit(chosen);
    else if (tap.startsWith('leaves')) this.leave.emit(true);
    else if (tap.startsWith('alerts')) void this.messages.alert({ title: this.missing() });
    else if (this.missing()) void this.messages.toast(this.missing());
  }

  /** 确认 can be tapped. */
  get ready() {
    return !!this.chosen || EMPTY_TAPS[this.emptyTap()](this.list());
  }

  private get startsAnew() {
    return this.anew() || this.emptyTap() === 'alerts-anytime';
  }

  private get choice(): Row | undefined {
    return this.choices[this.place];
  }

  private get place() {
    return this.keep() ? '' : this.tab();
  }
}
