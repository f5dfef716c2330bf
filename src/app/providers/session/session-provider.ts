import { Injectable, inject } from '@angular/core';
import { AccountValues, StoredAccount, tokensOf } from '../../auth/stored-account';
import { InterceptorSkipHeader, PlainClient } from '../../auth/token-interceptor';
import { Query } from '../../auth/transport';
import { DeviceInfo } from '../../device/device-info';
import { Push } from '../../device/push';
import { KeyValueStorage } from '../../device/storage';
import { ServerReply, TokenReply, anyResult, ok } from '../../models/server-reply';
import { withoutBlanks } from '../../models/typed';
import { late } from '../../navigation/late';
import { Messages, readable } from '../../navigation/messages';
import { AppState } from '../../state';
import { WorkflowProvider } from '../workflow/workflow-provider';

const API_SIGNIN = '/api/v1/user/login/mobile';
const API_SIGNIN2 = '/api/v1/user/login/mobile2';
const API_WECHAT_SIGNIN = '/api/v1/user/weixinLogin';
const API_WECHAT_SIGNIN2 = '/api/v1/user/weixinLogin2';
const API_WECHAT_APP_SIGNIN = '/api/v1/user/xcxweixinLogin';
const API_SIGNUP = '/api/v1/user/register';
const API_SMS_TOKEN = '/api/v1/user/identifyingCode';
const API_GET_ORG = '/api/v1/user/getOrg';
const API_RESET_PASSWORD = '/api/v1/user/resetPassword';
const API_PASSPORT2_LOGIN = '/auth/api/v2/user/login';
const API_REFRESH_KEY = '/api/v1/system/refreshKey';

const PASSWORD_RULE = /^(?=.*[A-Za-z])(?=.*\d)[A-Za-z\d]{6,50}$/;
export const PASSWORD_RULE_TEXT = '密码长度必须大于6位，必须含字母、数字！';

export interface Organisation {
  ad_org_id: number | string;
  name: string;
}

export interface Credentials {
  username: string;
  /** As typed. */
  password: string;
}

/** The answer to a code request: for whom it was sent and the code's MD5 digest. */
export interface SmsCode {
  name: string;
  key: string;
}

/** A refused sign-in; the reply may hold more than the user should see, so only its message is kept. */
class SignInRefused extends Error {
  constructor(reply: ServerReply | null) {
    super(reply?.message || '登录失败');
  }
}

/** The account service: signs in, and hands what the app then works with to the stored account. */
@Injectable({ providedIn: 'root' })
export class SessionProvider {
  private readonly client = inject(PlainClient);
  private readonly erp = inject(WorkflowProvider);
  private readonly state = inject(AppState);
  private readonly account = inject(StoredAccount);
  private readonly device = inject(DeviceInfo);
  private readonly push = inject(Push);
  private readonly messages = inject(Messages);

  /** The device id; unset until the privacy terms are accepted. */
  uuid?: string;
  /** Renewals of the dynamic password's seed that are on their way, by sign-in. */
  private readonly renewals = new Map<number, Promise<void>>();

  constructor() {
    void inject(KeyValueStorage)
      .get(AppState.KEY_FIRST_RUN)
      .then((firstRun) => {
        if (firstRun === 'agree') return this.setUuid();
        return undefined;
      });
  }

  async setUuid() {
    try {
      this.uuid = await this.device.id();
    } catch (failure) {
      console.warn('device id', failure);
    }
  }

  /** Result 2: this device is not the user's, an SMS code must follow. */
  async signIn(user: Credentials & { org: number | string }, secondCall = false) {
    const { signIn } = this.account;
    const reply = await this.post<TokenReply>(secondCall ? API_SIGNIN2 : API_SIGNIN, {
      name: withoutBlanks(user.username),
      phone_password: user.password,
      ad_org_id: user.org,
      ad_client_id: this.state.get(AppState.PROP_CLIENT_ID),
      imei: this.uuid,
    });
    if (ok(reply)) {
      // The sign-in pages have this code already; a start without them needs none of it.
      const { md5 } = await late(() => import('./digests'));
      await this.keepSignIn(signIn, reply, md5(user.password), !secondCall);
    } else if (Number(reply?.result) !== 2) {
      throw new SignInRefused(reply);
    }
    return reply;
  }

  /**
   * Takes the WeChat client's code, on the second call the union id.
   * Result 2: this device is not the user's; 3: the WeChat account has no user yet.
   */
  async weChatSignIn(code: string, secondCall = false, regist = false) {
    const { signIn } = this.account;
    const reply = await this.post<TokenReply>(
      secondCall ? API_WECHAT_SIGNIN2 : API_WECHAT_SIGNIN,
      secondCall ? { imei: this.uuid, unionid: code } : { imei: this.uuid, code },
    );
    if (ok(reply)) {
      await this.keepSignIn(signIn, reply, reply.password ?? '', !secondCall || regist);
    } else if (![2, 3].includes(Number(reply?.result))) {
      throw new SignInRefused(reply);
    }
    return reply;
  }

  /** Signs in the user of the WeChat mini-program that shows this page. */
  async weChatAppSignIn(unid: string) {
    const { signIn } = this.account;
    const reply = await this.post<TokenReply>(API_WECHAT_APP_SIGNIN, '', { unid });
    if (!ok(reply)) throw new SignInRefused(reply);
    const account = { ...reply, username: undefined };
    const { md5 } = await late(() => import('./digests'));
    const user = { [AppState.KEY_MINI_PROGRAM_USER]: md5(unid) };
    await this.keepSignIn(signIn, account, reply.password ?? '', false, user);
    return reply;
  }

  /** Single sign-on; the password is its MD5 digest. */
  async oauth2Login(username: string, password: string) {
    const { signIn } = this.account;
    const answer = await this.client.send({
      method: 'POST',
      url: this.state.get<string>(AppState.PROP_PASSPORT_URL) + API_PASSPORT2_LOGIN,
      headers: {
        [InterceptorSkipHeader]: '',
        'Content-Type': 'application/x-www-form-urlencoded',
      },
      body: new URLSearchParams({ username: withoutBlanks(username), password }).toString(),
      credentials: true,
    });
    const reply = answer.body as { sessionId?: string } | null;
    if (!reply?.sessionId) throw new Error('用户名/密码错误');
    this.account.beginHosted(signIn, reply.sessionId);
    return reply;
  }

  async signUp({ username: typed, password }: Credentials) {
    const { signIn } = this.account;
    const username = withoutBlanks(typed);
    const user = { name: username, phone_password: password, imei: this.uuid };
    const reply = await this.request(API_SIGNUP, user, '注册失败');
    // In another tab a colleague may be signed in, who has a seed already.
    const signedIn = await this.account.text(AppState.KEY_USERNAME);
    if (!signedIn) await this.keepSeed(signIn, reply.key, username);
    return reply;
  }

  /** Has the server text a code to the user's phone. */
  async sendSMS(name: string): Promise<SmsCode> {
    const { key = '' } = await this.request(
      API_SMS_TOKEN,
      { name: withoutBlanks(name) },
      '短信发送失败',
    );
    return { name, key };
  }

  resetPassword({ username, password }: Credentials) {
    const user = { name: withoutBlanks(username), phone_password: password };
    return this.request(API_RESET_PASSWORD, user, '系统错误');
  }

  async getOrg(username: string) {
    const clientId = this.state.get<number>(AppState.PROP_CLIENT_ID);
    const answer = await this.client.send({
      method: 'GET',
      url: this.state.get<string>(AppState.PROP_SERVER_URL) + API_GET_ORG,
      query: { username: withoutBlanks(username), clientId },
    });
    if (!Array.isArray(answer.body)) throw new Error('公司信息查询失败，请稍后重试');
    return answer.body as Organisation[];
  }

  /** Six to fifty letters and digits, at least one of each; otherwise says so. */
  checkPassword(password: string) {
    const fits = fitsPasswordRule(password);
    if (!fits) this.toastShow(PASSWORD_RULE_TEXT);
    return fits;
  }

  /** The dynamic password's seed; empty while the server has given none. */
  seed() {
    return this.account.text(AppState.KEY_SESSION_SEED);
  }

  /** Gets a new seed; the old one stays when that fails. */
  refreshKey() {
    const { signIn } = this.account;
    const renewal =
      this.renewals.get(signIn) ??
      this.renewSeed(signIn).finally(() => this.renewals.delete(signIn));
    this.renewals.set(signIn, renewal);
    return renewal;
  }

  private async renewSeed(signIn: number) {
    const ask = () => this.erp.postCommonUrlInfo<ServerReply & { key?: string }>(API_REFRESH_KEY);
    try {
      const reply = await ask().catch((failure: { unanswered?: boolean }) => {
        // The server may already go by a seed whose answer got lost: the old one gives wrong codes.
        if (!failure.unanswered || signIn !== this.account.signIn) throw failure;
        return ask();
      });
      if (ok(reply)) {
        await this.keepSeed(signIn, reply.key, await this.account.text(AppState.KEY_USERNAME));
      } else if (reply?.message && signIn === this.account.signIn) {
        this.erp.alertShow(reply.message);
      }
    } catch (failure) {
      console.warn('refreshKey', readable(failure));
    }
  }

  private async keepSeed(signIn: number, seed: string | undefined, user: string) {
    const { KEY_SEED_USER, KEY_SESSION_SEED } = AppState;
    if (seed) await this.account.keep(signIn, { [KEY_SESSION_SEED]: seed, [KEY_SEED_USER]: user });
  }

  toastShow(message: string) {
    void this.messages.toast(message);
  }

  alertShow(title: string, subTitle = '') {
    void this.messages.alert({ title, subTitle });
  }

  private async keepSignIn(
    signIn: number,
    reply: TokenReply,
    digest: string,
    bound: boolean,
    others: AccountValues = {},
  ) {
    const { token, show, receive, username } = reply;
    const values: AccountValues = { ...tokensOf(reply), ...others };
    if (token) {
      values[AppState.KEY_PASSWORD] = digest;
      values[AppState.KEY_BIND_DEV] = bound ? 1 : 0;
    }
    if (hasValue(show)) values[AppState.KEY_MY_TOKEN_SHOW] = show;
    if (hasValue(receive)) values[AppState.KEY_JPUSH_RECEIVE] = receive;
    if (username) values[AppState.KEY_USERNAME] = username;
    await this.account.begin(signIn, values);
    if (token && bound) void this.refreshKey();
    const wantsPush = this.state.get(AppState.PROP_ISNATIVE) && Number(receive) === 1;
    if (username && wantsPush) void this.push.setAlias(username);
  }

  /** For what needs no sign-in. Fails when the server refuses, with its text or the one given. */
  private async request(path: string, body: object, refused: string) {
    const reply = await this.post<(ServerReply & { key?: string }) | null>(path, body);
    if (!reply || !anyResult(reply)) throw new Error(reply?.message || refused);
    return reply;
  }

  private async post<Reply>(path: string, body: object | string, query?: Query) {
    const url = this.state.get<string>(AppState.PROP_SERVER_URL) + path;
    const answer = await this.client.send({ method: 'POST', url, body, query });
    return answer.body as Reply;
  }
}

function hasValue(value: number | string | null | undefined): value is number | string {
  return value !== undefined && value !== null && value !== '';
}

export function fitsPasswordRule(password: string) {
  return PASSWORD_RULE.test(password);
}
