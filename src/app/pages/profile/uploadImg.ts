import { Component, OnInit, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { PictureSource } from '../../components/picture-source/picture-source';
import { ok } from '../../models/server-reply';
import { Events } from '../../navigation/events';
import { Messages, readable } from '../../navigation/messages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { AvatarChangePipesPipe } from '../../pipes/avatar-change-pipes';
import { MyPeople } from '../../providers/workflow/my-people-info';
import { Uploads } from '../../providers/workflow/uploads';

addIcons({ add });

/** Shows the user's avatar large and takes a new one. */
@Component({
  selector: 'page-upload-img',
  imports: [PAGE_PARTS, AvatarChangePipesPipe, PictureSource],
  templateUrl: './uploadImg.html',
  styleUrl: './uploadImg.scss',
})
export class UploadImgPage implements OnInit {
  private readonly people = inject(MyPeople);
  private readonly uploads = inject(Uploads);
  private readonly events = inject(Events);
  private readonly messages = inject(Messages);

  showAvatar = '';
  filename?: string | null;
  imgShow = '';
  shouldRefresh = false;

  ngOnInit() {
    this.imgShow = this.showAvatar;
  }

  async upload(picture: File | string) {
    try {
      const reply = await this.messages.during(this.uploads.updateUserImg(picture), '加载中...');
      if (!ok(reply)) throw new Error(reply.message);
      this.filename = reply.filename;
    } catch (failure) {
      console.warn('avatar:', readable(failure));
      void this.messages.toast('头像更新失败');
      return;
    }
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
