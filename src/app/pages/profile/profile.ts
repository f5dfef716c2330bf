import { Component, OnDestroy, inject } from '@angular/core';
import { IonAvatar } from '@ionic/angular/ion-avatar';
import { StoredAccount } from '../../auth/stored-account';
import { Events } from '../../navigation/events';
import { readable } from '../../navigation/messages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { AvatarChangePipesPipe } from '../../pipes/avatar-change-pipes';
import { MyPeople, MyPeopleInfo } from '../../providers/workflow/my-people-info';
import { AppState } from '../../state';

/** The me tab: who is signed in, and the ways to their details, account and settings. */
@Component({
  selector: 'page-profile',
  imports: [PAGE_PARTS, AvatarChangePipesPipe, IonAvatar],
  templateUrl: './profile.html',
  styleUrls: ['./groups.scss', './profile.scss'],
})
export class ProfilePage implements OnDestroy {
  private readonly stack = inject(PageStack);
  private readonly people = inject(MyPeople);
  private readonly events = inject(Events);

  /** Lent to the details page, which puts a new avatar into it. */
  peopleInfo?: MyPeopleInfo;
  showAvatar = '';
  username = '';
  shouldRefresh = false;

  private readonly stopListening = this.events.replace('profile:imgRefresh', () => {
    this.shouldRefresh = true;
    setTimeout(() => (this.shouldRefresh = false), 500);
  });

  constructor() {
    void inject(StoredAccount)
      .text(AppState.KEY_USERNAME)
      .then((username) => (this.username = username));
  }

  ngOnDestroy() {
    this.stopListening();
  }

  ionViewWillEnter() {
    void this.getPeopleInfo();
  }

  goToMeDetail() {
    void this.stack.push('MyDetailPage', { peopleInfo: this.peopleInfo });
  }

  goToAccountSecure() {
    void this.stack.push('SecurePage');
  }

  goToSettings() {
    void this.stack.push('SettingsPage');
  }

  private async getPeopleInfo() {
    try {
      this.peopleInfo = await this.people.getPeopleInfo();
      this.showAvatar = this.people.avatar(this.peopleInfo.filename);
    } catch (failure) {
      console.warn('people info:', readable(failure));
    }
  }
}
