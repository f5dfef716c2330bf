import { Component, inject } from '@angular/core';
import { Code } from '../../models/codes';
import { InspectAttachment } from '../../models/flow';
import { ok } from '../../models/server-reply';
import { Messages, readable } from '../../navigation/messages';
import { ModalPage } from '../../navigation/modal-pages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { Uploads } from '../../providers/workflow/uploads';
import { PictureSource } from '../picture-source/picture-source';

/** What the page closes with. */
export interface UploadedFile {
  operation: 'cancel' | 'ok';
  inspectAttachment?: InspectAttachment;
}

/** Uploads one file, from camera, photo library or file chooser, as an attachment of a business record. */
@Component({
  selector: 'page-file-upload',
  imports: [PAGE_PARTS, PictureSource],
  templateUrl: './file-upload.html',
})
export class FileUploadPage {
  private readonly opened = inject<ModalPage<UploadedFile>>(ModalPage);
  private readonly uploads = inject(Uploads);
  private readonly messages = inject(Messages);

  t_keyvalue?: Code | null;
  t_type?: Code | null;
  w_flow_definite_id?: Code | null;

  doBack() {
    void this.opened.close({ operation: 'cancel' });
  }

  async uploadServiceReport(file: File | string) {
    const { t_keyvalue, t_type, w_flow_definite_id } = this;
    const keys = { t_keyvalue, t_type, w_flow_definite_id };
    try {
      const sent = this.uploads.uploadFile(file, keys);
      const { inspectAttachment, ...reply } = await this.messages.during(sent, '加载中...', false);
      if (!ok(reply)) this.refuse(reply.message);
      else if (!inspectAttachment) this.refuse('无返回记录！');
      else await this.opened.close({ operation: 'ok', inspectAttachment });
    } catch (failure) {
      this.refuse(readable(failure));
    }
  }

  private refuse(message = '') {
    if (message) void this.messages.alert({ title: '错误信息!', subTitle: message });
  }
}
