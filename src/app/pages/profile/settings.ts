import { Component, inject } from '@angular/core';
import { ContentUpdate } from '../../device/content-update';
import { Events } from '../../navigation/events';
import { PageActions } from '../../navigation/page-actions';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { AppState } from '../../state';

/** Notifications, legal texts, versions, update and the way out. */
@Component({
  selector: 'page-settings',
  imports: [PAGE_PARTS],
  providers: [PageActions],
  templateUrl: './settings.html',
  styleUrls: ['./groups.scss', './settings.scss'],
})
export class SettingsPage {
  private readonly stack = inject(PageStack);
  private readonly events = inject(Events);
  private readonly actions = inject(PageActions);
  private readonly update = inject(ContentUpdate);
  private readonly state = inject(AppState);

  readonly updateBtnShow =
    !!this.state.get(AppState.PROP_ISANDROID) || !!this.state.get(AppState.PROP_ISIOS);

  msgNotify() {
    void this.stack.push('NotifyPage');
  }

  /** 1: the privacy policy, 2: the user agreement. */
  privacy(showDetail: 1 | 2) {
    void this.stack.push('PrivacyPage', { showDetail });
  }

  about() {
    void this.stack.push('AboutPage');
  }

  async versionUpdate() {
    const tell = (text: string) => this.actions.alert(text);
    const outcome = await this.actions.once(() => this.update.renew(), tell, '加载中...');
    if (!outcome || outcome === 'Installed') return;
    tell(outcome === 'Nothing to update' ? '已是最新版本' : outcome);
  }

  logOut() {
    this.events.publish('user:logout', '', Date.now());
  }
}
