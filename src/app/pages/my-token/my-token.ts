import { Component, OnDestroy, inject } from '@angular/core';
import { Subscription, map, switchMap, timer } from 'rxjs';
import { Messages } from '../../navigation/messages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { generateToken, secondsSince } from '../../providers/session/dynamic-password';
import { SessionProvider } from '../../providers/session/session-provider';

const CODES_SHOWN = 3;

/** Shows three dynamic passwords, each for a minute, then goes back. */
@Component({
  selector: 'page-my-token',
  imports: [PAGE_PARTS],
  templateUrl: './my-token.html',
  styleUrl: './my-token.scss',
})
export class MyTokenPage implements OnDestroy {
  private readonly stack = inject(PageStack);
  private readonly session = inject(SessionProvider);
  private readonly messages = inject(Messages);

  token = '';
  readonly timeInSeconds = 60;
  /** Left of the time that the code is shown. */
  second = 60;
  count = 0;
  private running = new Subscription();

  async ionViewWillEnter() {
    const running = (this.running = new Subscription());
    this.count = 0;
    let seed: string;
    try {
      seed = await this.session.seed();
    } catch (failure) {
      console.error('seed', failure);
      return;
    }
    if (running.closed) return;
    if (seed) running.add(this.start(seed));
    else void this.messages.toast('动态密码获取失败，请稍后重试', 2000);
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

  private start(seed: string) {
    return generateToken(seed, this.timeInSeconds)
      .pipe(
        switchMap((token) => {
          this.show(token);
          const shown = Date.now();
          return timer(0, 1000).pipe(map(() => this.timeInSeconds - 1 - secondsSince(shown)));
        }),
      )
      .subscribe((second) => (this.second = Math.max(second, 0)));
  }

  private show(token: string) {
    this.count++;
    if (this.count > CODES_SHOWN) {
      this.running.unsubscribe();
      void this.gotoRoot();
      return;
    }
    this.token = token;
    this.second = this.timeInSeconds;
  }

  private gotoRoot() {
    return this.stack.popTo('HomePage');
  }
}
