import { inject } from '@angular/core';
import { BearerClient } from '../auth/bearer-client';
import { StoredAccount } from '../auth/stored-account';
import { PlainClient } from '../auth/token-interceptor';
import { Query, ServerRequest } from '../auth/transport';
import { Messages } from '../navigation/messages';
import { PageName } from '../navigation/page-registry';
import { PageStack } from '../navigation/page-stack';
import { AppState, MiniApp } from '../state';

/** The client of one business server. Replies resolve whatever their `result`; failures are `Error`s. */
export abstract class ServerClient {
  private readonly bearer = inject(BearerClient);
  private readonly plain = inject(PlainClient);
  protected readonly account = inject(StoredAccount);
  protected readonly state = inject(AppState);
  protected readonly messages = inject(Messages);

  /** The `AppState` property that holds the server's base. */
  protected abstract readonly base: string;
  /** The server, as the host's mini-apps name the one whose requests the host signs. */
  protected abstract readonly server: MiniApp['signs'];

  getCommonUrlInfo<Reply>(path: string, query?: Query) {
    return this.send<Reply | null>({ method: 'GET', url: this.address(path), query });
  }

  /** A record is sent as JSON, a text or a form as it is. */
  postCommonUrlInfo<Reply>(path: string, body: object | string = '', query?: Query) {
    return this.send<Reply>({ method: 'POST', url: this.address(path), body, query });
  }

  deleteCommonUrlInfo<Reply>(path: string, query?: Query) {
    return this.send<Reply>({ method: 'DELETE', url: this.address(path), query });
  }

  getFile(path: string, signal?: AbortSignal) {
    return this.send<Blob>({ method: 'GET', url: this.address(path), file: true, signal });
  }

  toastShow(message: string) {
    void this.messages.toast(message);
  }

  alertShow(title: string, subTitle = '') {
    void this.messages.alert({ title, subTitle });
  }

  /** Back to the lowest page of that name, or one page when there is none. */
  popToPage(stack: PageStack, pageName: PageName) {
    return stack.popTo(pageName);
  }

  protected address(path: string) {
    return this.state.get<string>(this.base) + path;
  }

  /** The host app signs this client's requests. */
  get hosted() {
    return AppState.miniApp?.signs === this.server;
  }

  protected async send<Reply>(request: ServerRequest, hosted = this.hosted) {
    const answer = hosted
      ? await this.plain.send({ ...request, headers: { ENV: 'Divoriv' } })
      : await this.bearer.send(request);
    return answer.body as Reply;
  }
}
