import { Injectable, inject } from '@angular/core';
import { StoredAccount } from './auth/stored-account';
import { IconBadge } from './device/badge';
import { Push, PushMessage } from './device/push';
import { Events } from './navigation/events';
import { MainTabs, TICKET_TAB, WORKFLOW_TAB } from './navigation/main-tabs';
import { Overlays } from './navigation/overlays';
import { PageStack } from './navigation/page-stack';
import { AppState } from './state';

/** Push notifications of the installed app: to whom they go, where an opened one leads, and the count on the icon. */
@Injectable({ providedIn: 'root' })
export class Notifications {
  private readonly push = inject(Push);
  private readonly badge = inject(IconBadge);
  private readonly account = inject(StoredAccount);
  private readonly state = inject(AppState);
  private readonly events = inject(Events);
  private readonly tabs = inject(MainTabs);
  private readonly overlays = inject(Overlays);

  /** The stack is the app's own, on which the main tabs stand. */
  start(stack: PageStack) {
    this.push.onOpened((message) => void this.opened(message, stack));
    this.push.onReceived((message) => this.received(message));
    void this.push.start();
  }

  /** Messages go to this device while somebody who wants them is signed in. */
  async followSignIn() {
    const { signIn } = this.account;
    const token = await this.account.text(AppState.KEY_SESSION_TOKEN);
    const receive = await this.account.text(AppState.KEY_JPUSH_RECEIVE);
    const alias = await this.account.text(AppState.KEY_USERNAME);
    // Who has come or gone meanwhile has been seen to.
    if (signIn !== this.account.signIn) return;
    if (!token) this.leave();
    else if (receive === '1') void this.push.setAlias(alias);
  }

  leave() {
    void this.push.deleteAlias();
  }

  setBadge() {
    const count = AppState.APP_BADGE;
    if (this.state.get(AppState.PROP_ISIOS)) void this.push.setBadge(count);
    else void this.badge.set(count);
  }

  /** The message waits for the page that can open it, through a sign-in if need be. */
  private async opened(message: PushMessage, stack: PageStack) {
    const waiting = (AppState.JPUSH_MESSAGE = JSON.stringify(message));
    if (!(await this.account.get(AppState.KEY_SESSION_TOKEN))) {
      // On all other pages without a token somebody is signing in: what was typed there stays.
      if (stack.root === 'NavPage') await stack.setRoot('LoginPage');
      return;
    }
    if (!stack.top) return;
    // While the user stays for what is not saved, the message waits for its page to be shown.
    if (!(await this.overlays.leaveAll())) return;
    // What was being sent may have led to the page that opens it.
    if (AppState.JPUSH_MESSAGE !== waiting) return;
    if (stack.top === 'NavPage' && (await this.tabs.stack?.popToRoot()) === false) return;
    // Meanwhile a newer one may have taken its place, or have been opened.
    if (AppState.JPUSH_MESSAGE !== waiting) return;
    const { msg_type } = this.push.fieldsOf(message);
    const tab = msg_type === 'zude' ? TICKET_TAB : WORKFLOW_TAB;
    this.events.publish('nav:changeTab', String(tab), Date.now());
  }

  private received(message: PushMessage) {
    const { badge } = this.push.fieldsOf(message);
    // The text "0" clears the icon; the number 0 says nothing.
    if (badge === undefined || badge === null || badge === '' || badge === 0) return;
    AppState.APP_BADGE = Number(badge);
    if (this.state.get(AppState.PROP_ISANDROID)) this.setBadge();
  }
}
