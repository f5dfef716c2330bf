import { Component, OnInit, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { PictureSource } from '../../components/picture-source/picture-source';
import { Events } from '../../navigation/events';
import { PageActions } from '../../navigation/page-actions';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { AvatarChangePipesPipe } from '../../pipes/avatar-change-pipes';
import { MyPeople } from '../../providers/workflow/my-people-info';
import { Uploads } from '../../providers/workflow/uploads';

addIcons({ add });

/** Shows the user's avatar large and takes a new one. */
@Component({
  selector: 'page-upload-img',
  imports: [PAGE_PARTS, AvatarChangePipesPipe, PictureSource],
  providers: [PageActions],
  templateUrl: './uploadImg.html',
  styleUrl: './uploadImg.scss',
})
export class UploadImgPage implements OnInit {
  private readonly people = inject(MyPeople);
  private readonly uploads = inject(Uploads);
  private readonly events = inject(Events);
  private readonly actions = inject(PageActions);

  showAvatar = '';
  filename?: string | null;
  imgShow = '';
  shouldRefresh = false;

  ngOnInit() {
    this.imgShow = this.showAvatar;
  }

  async upload(picture: File | string) {
    const sorry = '头像更新失败';
    const reply = await this.actions.send(() => this.uploads.updateUserImg(picture), {
      refused: sorry,
      failed: sorry,
      as: 'toast',
      indicator: '加载中...',
    });
    if (!reply) return;
    const kept = this.filename;
    this.filename = reply.filename || kept;
    if (kept && this.filename === kept) this.people.renewAvatar(kept);
    this.publishEvents();
    // The image is made anew: its address may be the old one.
    this.shouldRefresh = true;
    setTimeout(() => {
      this.shouldRefresh = false;
      this.imgShow = this.people.avatar(this.filename);
    }, 300);
  }

  private publishEvents() {
    this.events.publish('profile:imgRefresh', this.filename);
    this.events.publish('medetail:imgRefresh', this.filename);
  }
}
