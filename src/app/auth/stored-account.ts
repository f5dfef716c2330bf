import { Injectable, inject } from '@angular/core';
import { KeyValueStorage, Stored, keepWebText, webText } from '../device/storage';
import { TokenReply } from '../models/server-reply';
import { Events } from '../navigation/events';
import { AppState } from '../state';
import { takenFromAddress } from './page-address';

export type AccountValues = Record<string, Stored>;

const ENDED = '登录已失效，请重新登录';

/** What ends with the sign-in. */
const ENDING = [
  AppState.KEY_SESSION_TOKEN,
  AppState.KEY_SESSION_REFRESH_TOKEN,
  AppState.KEY_MY_TOKEN_SHOW,
  AppState.KEY_USERNAME,
  AppState.KEY_MINI_PROGRAM_USER,
  AppState.KEY_PASSWORD,
  AppState.KEY_UNANSWERED,
];
const SEED = [AppState.KEY_SESSION_SEED, AppState.KEY_SEED_USER];

/**
 * Who is signed in, as this device keeps it: the only place that writes it.
 * Whoever asks a server remembers `signIn`, and hands it back with the answer: once it has grown,
 * the answer concerns a former user and changes nothing.
 */
@Injectable({ providedIn: 'root' })
export class StoredAccount {
  private readonly storage = inject(KeyValueStorage);
  private readonly events = inject(Events);
  /** One change after the other; reading waits for them. */
  private changes: Promise<unknown> = Promise.resolve();
  private current = 1;
  /** Whose sign-in this is. The tabs of a browser share all that is stored: in another one a colleague may sign in. */
  private user = '';
  /** Who was signed in before. */
  private former = '';
  /** The embedded environments' sign-in, once it was read or begun. */
  private ownHost?: { session: string; token: string };

  constructor() {
    this.events.subscribe('user:logout', () => this.forget());
  }

  /** Grows at every sign-in and sign-out. */
  get signIn() {
    return this.current;
  }

  async get(key: string) {
    await this.changes;
    return this.storage.get(key);
  }

  /** Empty when the key was never written. */
  async text(key: string) {
    await this.changes;
    return this.storage.text(key);
  }

  /** Fails when that sign-in has ended: no request may go out in the name of the next user. */
  async textOf(signIn: number, key: string) {
    const text = await this.text(key);
    // Read after the text: it must not belong to somebody who has come since.
    const mine = await this.isMine();
    this.check(signIn);
    if (mine) return text;
    this.end(signIn, ENDED);
    throw new Error(ENDED);
  }

  check(signIn: number) {
    if (signIn !== this.current) throw new Error('登录已失效，操作未完成');
  }

  /** A user signs in; the number is that of the moment when they asked. Nothing of the one before stays. */
  async begin(signIn: number, values: AccountValues) {
    this.check(signIn);
    this.current++;
    const { KEY_USERNAME, KEY_MINI_PROGRAM_USER, KEY_SEED_USER } = AppState;
    const user = String(values[KEY_USERNAME] ?? values[KEY_MINI_PROGRAM_USER] ?? '');
    this.user = user;
    // A notification that still waits was for them, and is nothing to a colleague.
    if (this.former && this.former !== user) AppState.JPUSH_MESSAGE = '';
    await this.change(async () => {
      // The dynamic password's seed shows wrong codes to anybody else.
      const hasSeed = user && user === (await this.storage.text(KEY_SEED_USER));
      const former = hasSeed ? ENDING : [...ENDING, ...SEED];
      await this.remove(former.filter((key) => !(key in values)));
      await this.write(values);
    });
  }

  /** Keeps what a server has answered. False when the sign-in has ended since it was asked. */
  async keep(signIn: number, values: AccountValues) {
    if (signIn === this.current) {
      await this.change(async () => {
        if (await this.isMine()) await this.write(values);
      });
    }
    return signIn === this.current;
  }

  /** A server has ended this sign-in. */
  end(signIn: number, reason: unknown = '') {
    if (signIn === this.current) this.events.publish('user:logout', reason, Date.now());
  }

  /** Takes over the sign-on session that the page's address carries. */
  adoptUrlSession() {
    const session = takenFromAddress('sessionid');
    AppState.PROP_URL_SESSIONID = session;
    if (session && this.hostSession !== session) this.beginHosted(this.current, session);
  }

  /** The embedded environments' sign-in. */
  beginHosted(signIn: number, session: string) {
    this.check(signIn);
    this.forgetHosted();
    this.host.session = session;
    keepWebText(AppState.KEY_HOST_SESSION, session);
  }

  /** Empty while there is none. */
  get hostSession() {
    return this.host.session;
  }

  /** The embedded environments' token; empty while there is none. */
  get hostToken() {
    return this.host.token.replace(/^Bearer */, '');
  }

  keepHostToken(signIn: number, token: string) {
    if (signIn !== this.current) return;
    this.host.token = token;
    // Otherwise a colleague's page has stored its session there since.
    const mine = webText(AppState.KEY_HOST_SESSION) === this.hostSession;
    if (mine) keepWebText(AppState.KEY_HOST_TOKEN, token);
  }

  forgetHosted() {
    this.current++;
    this.ownHost = { session: '', token: '' };
    keepWebText(AppState.KEY_HOST_TOKEN, '');
    keepWebText(AppState.KEY_HOST_SESSION, '');
  }

  /** The web view keeps it for the next start. Until then each page goes by its own: another one may be a colleague's. */
  private get host() {
    return (this.ownHost ??= {
      session: webText(AppState.KEY_HOST_SESSION),
      token: webText(AppState.KEY_HOST_TOKEN),
    });
  }

  private forget() {
    const { user } = this;
    this.former = user || this.former;
    this.user = '';
    this.forgetHosted();
    const forgotten = this.change(async () => {
      if (!user || user === (await this.storedUser())) await this.remove(ENDING);
    });
    forgotten.catch((failure) => console.warn('sign-out', failure));
  }

  /** What is stored belongs to this tab's user: to whom it finds there first. */
  private async isMine() {
    const stored = await this.storedUser();
    this.user ||= stored;
    return this.user === stored;
  }

  private async storedUser() {
    const { KEY_USERNAME, KEY_MINI_PROGRAM_USER } = AppState;
    return (
      (await this.storage.text(KEY_USERNAME)) || (await this.storage.text(KEY_MINI_PROGRAM_USER))
    );
  }

  private change(work: () => Promise<unknown>) {
    const change = this.changes.then(work);
    // One that fails holds up no other.
    this.changes = change.catch(() => undefined);
    return change;
  }

  private remove(keys: string[]) {
    return Promise.all(keys.map((key) => this.storage.remove(key)));
  }

  private write(values: AccountValues) {
    return Promise.all(Object.entries(values).map(([key, value]) => this.storage.set(key, value)));
  }
}

/** A reply's tokens as they are stored: without the "Bearer " before them. */
export function tokensOf({ token, refresh_token }: TokenReply): AccountValues {
  const plain = (bearer: string) => bearer.split(' ')[1] ?? '';
  return {
    ...(token && { [AppState.KEY_SESSION_TOKEN]: plain(token) }),
    ...(refresh_token && { [AppState.KEY_SESSION_REFRESH_TOKEN]: plain(refresh_token) }),
  };
}
