import { Component, OnDestroy, inject } from '@angular/core';
import { IonAvatar } from '@ionic/angular/ion-avatar';
import { StoredAccount } from '../../auth/stored-account';
import { Answer } from '../../lists/answer';
import { FailureNote } from '../../navigation/failure-note';
import { Events } from '../../navigation/events';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { AvatarChangePipesPipe } from '../../pipes/avatar-change-pipes';
import { MyPeople } from '../../providers/workflow/my-people-info';
import { AppState } from '../../state';

/** The me tab: who is signed in, and the ways to their details, account and settings. */
@Component({
  selector: 'page-profile',
  imports: [PAGE_PARTS, AvatarChangePipesPipe, FailureNote, IonAvatar],
  templateUrl: './profile.html',
  styleUrls: ['./groups.scss', './profile.scss'],
})
export class ProfilePage implements OnDestroy {
  private readonly stack = inject(PageStack);
  private readonly myPeople = inject(MyPeople);
  private readonly events = inject(Events);

  readonly people = new Answer(() => this.myPeople.getPeopleInfo());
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

  /** Lent to the details page, which puts a new avatar into it. */
  get peopleInfo() {
    return this.people.value;
  }

  get showAvatar() {
    return this.peopleInfo ? this.myPeople.avatar(this.peopleInfo.filename) : '';
  }

  ionViewWillEnter() {
    void this.people.ask();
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
}
