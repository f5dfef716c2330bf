import { Injectable, inject } from '@angular/core';
import { Phone } from './device/phone';
import { MINI_APPS, SETTINGS } from './settings';

export type MiniApp = (typeof MINI_APPS)[keyof typeof MINI_APPS];
export type Environment = 'dive4' | 'weChatApp' | MiniApp['environment'];

/** What the whole app shares: fixed properties, values that change while it runs, and the names of the stored keys. */
@Injectable({ providedIn: 'root' })
export class AppState {
  static readonly PROP_SERVER_URL = 'prop_server_url';
  static readonly PROP_RIZO3_URL = 'prop_rizo3_url';
  static readonly PROP_ZUDE_URL = 'prop_zude_url';
  static readonly PROP_PASSPORT_URL = 'prop_passport_url';
  static readonly PROP_ISNATIVE = 'prop_isnative';
  static readonly PROP_ISANDROID = 'prop_isandroid';
  static readonly PROP_ISIOS = 'prop_isios';
  static readonly PROP_DEFAULT_LANG = 'prop_default_lang';
  static readonly PROP_CLIENT_ID = 'prop_client_id';

  static readonly KEY_SESSION_TOKEN = 'dive4_token';
  static readonly KEY_SESSION_REFRESH_TOKEN = 'dive4_refresh_token';
  static readonly KEY_SESSION_SEED = 'dive4_seed';
  /** Whose seed it is: it outlives their sign-out. */
  static readonly KEY_SEED_USER = 'dive4_seed_user';
  static readonly KEY_MY_TOKEN_SHOW = 'my_token_show';
  static readonly KEY_USERNAME = 'username';
  /** In place of the user name, which the WeChat mini-program's sign-in doesn't keep: a digest of its user's key. */
  static readonly KEY_MINI_PROGRAM_USER = 'mini_program_user';
  static readonly KEY_PASSWORD = 'password';
  static readonly KEY_BIND_DEV = 'bind_dev';
  /** What was sent as something new, and got no answer. */
  static readonly KEY_UNANSWERED = 'unanswered';
  static readonly KEY_JPUSH_RECEIVE = 'jpush_receive';
  static readonly KEY_FIRST_RUN = 'firstRun';
  /** Keys of the web view's local storage, which hold the embedded environments' sign-in. */
  static readonly KEY_HOST_TOKEN = 'access_token_dive4';
  static readonly KEY_HOST_SESSION = 'passport_session';

  static readonly KEY_ENVIROMENT = SETTINGS.serverSet;
  static readonly PROP_VERSION_NO = SETTINGS.version;
  static readonly LOCAL_USER_FILE_NAME = 'userAvatar';

  /** Decided once at start. */
  static KEY_ENV: Environment = 'dive4';
  /** The sign-on session that the page's address carried; not empty: the host manages the sign-on. */
  static PROP_URL_SESSIONID = '';
  /** The opened notification that waits for its page, as JSON text. */
  static JPUSH_MESSAGE = '';
  static APP_BADGE = 0;
  static PENDING_LIST: unknown[] = [];

  /** The host's mini-app in whose environment this is; nothing elsewhere. */
  static get miniApp(): MiniApp | undefined {
    return Object.values(MINI_APPS).find(({ environment }) => environment === AppState.KEY_ENV);
  }

  private store: Record<string, unknown> = {};

  constructor() {
    this.initProperties(inject(Phone));
  }

  /** The store itself. Each read puts a copy in its place: what was read before changes nothing any more. */
  get state() {
    return (this.store = this.clone(this.store));
  }

  set state(_state) {
    throw new Error('do not mutate the `.state` directly');
  }

  clone<Value>(value: Value): Value {
    return JSON.parse(JSON.stringify(value));
  }

  /** Null when the store has no such key. */
  get<Value>(key: string): Value | null {
    return Object.hasOwn(this.store, key) ? (this.store[key] as Value) : null;
  }

  set<Value>(key: string, value: Value) {
    this.store[key] = value;
    return value;
  }

  remove(key: string) {
    delete this.store[key];
  }

  private initProperties(phone: Phone) {
    const servers = SETTINGS.servers[AppState.KEY_ENVIROMENT];
    this.set(AppState.PROP_RIZO3_URL, servers?.rizo3);
    this.set(AppState.PROP_SERVER_URL, servers?.erp);
    this.set(AppState.PROP_PASSPORT_URL, servers?.passport);
    this.set(AppState.PROP_ZUDE_URL, servers?.zude);
    this.set(AppState.PROP_ISNATIVE, phone.installed);
    this.set(AppState.PROP_ISANDROID, phone.android);
    this.set(AppState.PROP_ISIOS, phone.ios);
    this.set(AppState.PROP_DEFAULT_LANG, SETTINGS.language);
    this.set(AppState.PROP_CLIENT_ID, SETTINGS.clientId);
  }
}
