import { Injectable } from '@angular/core';
import { Query } from '../../auth/transport';
import { AppState } from '../../state';
import { ServerClient } from '../server-client';

/** The client of the ticket server. */
@Injectable({ providedIn: 'root' })
export class ZudeProvider extends ServerClient {
  protected readonly base = AppState.PROP_ZUDE_URL;
  protected readonly server = 'zude';

  /** The host's id of this mini-app: the last folder of the page's path. */
  getPathName() {
    const pieces = location.pathname.split('/');
    return pieces.length > 2 ? pieces[pieces.length - 2] : '';
  }

  searchTktListInfo<Reply>(path: string, query?: Query) {
    this.account.adoptUrlSession();
    return this.getCommonUrlInfo<Reply>(path, query);
  }
}
