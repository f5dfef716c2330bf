import { Component, OnDestroy, inject } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import {
  Subscription,
  concatMap,
  distinctUntilChanged,
  filter,
  from,
  map,
  merge,
  switchMap,
  timer,
} from 'rxjs';
import { secondsLeft } from '../../models/local-time';
import { FailureNote } from '../../navigation/failure-note';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { generateToken } from '../../providers/session/dynamic-password';
import { SessionProvider } from '../../providers/session/session-provider';

const CODES_SHOWN = 3;
/** How long a new seed may take before the stored one serves, in milliseconds. */
const PATIENCE = 5000;

/** Shows three dynamic passwords, each for a minute, then goes back. */
@Component({
  selector: 'page-my-token',
  imports: [FailureNote, IonSpinner, PAGE_PARTS],
  templateUrl: './my-token.html',
  styleUrl: './my-token.scss',
})
export class MyTokenPage implements OnDestroy {
  private readonly stack = inject(PageStack);
  private readonly session = inject(SessionProvider);

  token = '';
  /** No seed has come yet. */
  waiting = true;
  readonly timeInSeconds = 60;
  /** Left of the time that the code is shown. */
  second = 60;
  count = 0;
  private running = new Subscription();

  ionViewWillEnter() {
    this.count = 0;
    this.waiting = true;
    this.running = this.seeds()
      .pipe(
        switchMap((seed) => generateToken(seed, this.timeInSeconds)),
        switchMap((token) => {
          this.show(token);
          const shown = Date.now();
          return timer(0, 1000).pipe(map(() => secondsLeft(this.timeInSeconds - 1, shown)));
        }),
      )
      .subscribe((second) => (this.second = second));
  }

  ionViewDidLeave() {
    this.running.unsubscribe();
    void this.gotoRoot();
  }

  /** The end of the sign-in takes the page away without leaving it first. */
  ngOnDestroy() {
    this.running.unsubscribe();
  }

  /** The part of the ring that the passed seconds uncover, in the ring's own units. */
  get ringOffset() {
    return Math.round((700 * this.second) / this.timeInSeconds) - 700;
  }

  /**
   * Another device of the user may have renewed the seed, so that the stored one gives wrong codes. It serves only
   * while no new one comes.
   */
  private seeds() {
    const renewed = from(this.session.refreshKey()).pipe(map(() => true));
    const late = timer(PATIENCE).pipe(map(() => false));
    return merge(renewed, late).pipe(
      concatMap(async (ended) => {
        const seed = await this.session.seed();
        if (ended && !seed) this.waiting = false;
        return seed;
      }),
      filter((seed) => !!seed),
      distinctUntilChanged(),
    );
  }

  retry() {
    this.running.unsubscribe();
    this.ionViewWillEnter();
  }

  private show(token: string) {
    this.count++;
    if (this.count > CODES_SHOWN) {
      this.running.unsubscribe();
      void this.gotoRoot();
      return;
    }
    this.waiting = false;
    this.token = token;
    this.second = this.timeInSeconds;
  }

  private gotoRoot() {
    return this.stack.popTo('HomePage');
  }
}
