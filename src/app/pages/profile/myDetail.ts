import { Component, OnDestroy, OnInit, inject } from '@angular/core';
import { IonAvatar } from '@ionic/angular/ion-avatar';
import { IonNote } from '@ionic/angular/ion-note';
import { StoredAccount } from '../../auth/stored-account';
import { Answer } from '../../lists/answer';
import { FailureNote } from '../../navigation/failure-note';
import { Events } from '../../navigation/events';
import { PageActions } from '../../navigation/page-actions';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { AvatarChangePipesPipe } from '../../pipes/avatar-change-pipes';
import { MyPeople, MyPeopleInfo } from '../../providers/workflow/my-people-info';
import { AppState } from '../../state';

/** The user's own details, and the way to a new avatar. */
@Component({
  selector: 'page-my-detail',
  imports: [PAGE_PARTS, AvatarChangePipesPipe, FailureNote, IonAvatar, IonNote],
  providers: [PageActions],
  templateUrl: './myDetail.html',
  styleUrls: ['./groups.scss', './myDetail.scss'],
})
export class MyDetailPage implements OnInit, OnDestroy {
  private readonly stack = inject(PageStack);
  private readonly myPeople = inject(MyPeople);
  private readonly events = inject(Events);
  private readonly account = inject(StoredAccount);
  private readonly actions = inject(PageActions);

  /** The me tab's own record; when it had none yet, this page asks for it. */
  peopleInfo?: MyPeopleInfo;
  readonly people = new Answer(() => this.myPeople.getPeopleInfo());
  username = '';
  shouldRefresh = false;

  private readonly stopListening = this.events.replace('medetail:imgRefresh', (filename: string) =>
    this.changeAvatar(filename),
  );

  async ngOnInit() {
    this.username = await this.account.text(AppState.KEY_USERNAME);
    if (!this.peopleInfo) await this.getPeopleInfo();
  }

  async getPeopleInfo() {
    await this.people.ask();
    this.peopleInfo = this.people.value;
  }

  ngOnDestroy() {
    this.stopListening();
  }

  get showAvatar() {
    return this.peopleInfo ? this.myPeople.avatar(this.peopleInfo.filename) : '';
  }

  async toUpdateImg() {
    // The details may still be on their way.
    this.peopleInfo ??= await this.actions.need(this.people);
    if (!this.peopleInfo) return;
    const { filename } = this.peopleInfo;
    void this.stack.push('UploadImgPage', { showAvatar: this.showAvatar, filename });
  }

  private changeAvatar(filename: string) {
    if (!this.peopleInfo) return;
    this.peopleInfo.filename = filename;
    this.shouldRefresh = true;
    setTimeout(() => (this.shouldRefresh = false), 500);
  }
}
