import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  DoCheck,
  TemplateRef,
  contentChild,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { FailureNote } from '../navigation/failure-note';
import { late } from '../navigation/late';
import { NearEnd } from './near-end';
import type { PagedList } from './paged-list';

/** A paged list as it is shown, whatever its filter. */
export type ShownList<Row> = Pick<PagedList<Row, unknown>, keyof PagedList<Row>>;

/** Some servers send thousands of rows at once. All but the first are drawn as the user comes near them … */
const FIRST = 100;
/** … a few at a time, which doesn't hold up the scrolling. */
const STEP = 25;

/**
 * A page's content that is one server list: it is itself the `ion-content`.
 * `<paged-rows [list]="tickets"> <ng-template let-row>…</ng-template> </paged-rows>`
 * Rows are drawn anew for their successors, so what a row remembers belongs into its record.
 * Anything else between the tags stands above the rows and scrolls with them; it is written behind their template.
 */
@Component({
  selector: 'paged-rows',
  imports: [
    FailureNote,
    IonContent,
    IonRefresher,
    IonRefresherContent,
    IonSpinner,
    NearEnd,
    NgTemplateOutlet,
  ],
  templateUrl: './paged-rows.html',
  styleUrl: './paged-rows.scss',
})
export class PagedRows<Row> implements DoCheck {
  /** The page asks for its first rows. */
  readonly list = input.required<ShownList<Row>>();
  /** Why there are no rows. */
  readonly empty = input('没有符合条件的记录');
  /** Told while the next page is on its way. */
  readonly following = input('loading...');
  /** The user has pulled the rows down, and they have come anew. */
  readonly refreshed = output();
  /** Its code comes behind the first rows. */
  readonly pullable = signal(false);
  readonly row = contentChild.required<TemplateRef<{ $implicit: Row; index: number }>>(TemplateRef);
  private readonly content = viewChild.required(IonContent);
  private shown?: ShownList<Row>;
  private waiting = false;
  drawn = FIRST;
  /** Behind which the code for pulling was asked for last. */
  private rows?: Row[];

  /** Other rows are read from their beginning. */
  ngDoCheck() {
    const list = this.list();
    const came = this.waiting && !list.loading && !list.failure;
    if (this.shown && (came || list !== this.shown)) {
      void this.content().scrollToTop();
      this.drawn = FIRST;
    }
    this.shown = list;
    this.waiting = list.loading;
    if (this.pullable() || list.loading || list.rows === this.rows) return;
    this.rows = list.rows;
    void this.bringPull();
  }

  private async bringPull() {
    const code = () =>
      Promise.all([
        import('@ionic/angular/ion-refresher'),
        import('@ionic/angular/ion-refresher-content'),
      ]);
    // What did not come is asked for behind the next rows.
    await late(code).then(
      () => this.pullable.set(true),
      () => undefined,
    );
  }

  async follow() {
    const list = this.list();
    if (this.drawn < list.rows.length) this.drawn += STEP;
    else if (await list.next()) this.drawn = Math.max(this.drawn, list.rows.length);
  }

  async refresh({ target }: Event) {
    if (await this.list().refresh()) this.refreshed.emit();
    await (target as HTMLIonRefresherElement).complete();
  }
}
