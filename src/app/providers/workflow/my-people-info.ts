import { Injectable, inject } from '@angular/core';
import { AppState } from '../../state';
import { WorkflowProvider } from './workflow-provider';

const API_PEOPLE_INFO = '/api/v1/system/people/info';
const API_USER_IMG = '/api/v1/user/img/';

/** What the ERP knows of the signed-in user. */
export interface MyPeopleInfo {
  h_people_id: number | string;
  name?: string;
  /** The avatar's name on the server; absent while the user has none. */
  filename?: string | null;
  positionname?: string;
  division_name?: string;
  mobilephone?: string;
  email?: string;
  /** The bound WeChat account. */
  wexin?: string;
  /** The user's account in the host app. */
  divoriv?: string;
}

/** Reads the signed-in user's record and says where its avatar lies. */
@Injectable({ providedIn: 'root' })
export class MyPeople {
  private readonly erp = inject(WorkflowProvider);
  private readonly state = inject(AppState);
  /** Parts a new picture's address from that of an older one with the same name. */
  private mark = '';

  getPeopleInfo() {
    return this.erp.getCommonUrlInfo<MyPeopleInfo>(API_PEOPLE_INFO);
  }

  avatar(filename: string | null | undefined) {
    if (!filename) return 'assets/imgs/logo/avatar_boy.png';
    return this.address(filename) + this.mark;
  }

  /** The server has a new picture under the old one's name: what the browser holds of that serves no longer. */
  renewAvatar(filename: string) {
    this.mark = `?t=${Date.now()}`;
    // The next start asks without the mark.
    fetch(this.address(filename), { cache: 'reload', mode: 'no-cors' }).catch(() => undefined);
  }

  private address(filename: string) {
    return this.state.get<string>(AppState.PROP_SERVER_URL) + API_USER_IMG + filename;
  }
}
