import { Component, inject } from '@angular/core';
import { Code } from '../../models/codes';
import { InspectAttachment } from '../../models/flow';
import { ok } from '../../models/server-reply';
import { readable } from '../../navigation/messages';
import { ModalPage } from '../../navigation/modal-pages';
import { PageActions } from '../../navigation/page-actions';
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
  providers: [PageActions],
  templateUrl: './file-upload.html',
})
export class FileUploadPage {
  private readonly opened = inject<ModalPage<UploadedFile>>(ModalPage);
  private readonly uploads = inject(Uploads);
  private readonly actions = inject(PageActions);

  t_keyvalue?: Code | null;
  t_type?: Code | null;
  w_flow_definite_id?: Code | null;

  doBack() {
    void this.opened.close({ operation: 'cancel' });
  }

  async uploadServiceReport(file: File | string) {
    const { t_keyvalue, t_type, w_flow_definite_id } = this;
    const keys = { t_keyvalue, t_type, w_flow_definite_id };
    // The phone's pictures have another name each time.
    const name = typeof file === 'string' ? '' : file.name;
    const reply = await this.actions.send(() => this.uploads.uploadFile(file, keys), {
      judge: (answer) => ok(answer) && !!answer.inspectAttachment,
      refused: (answer) => (ok(answer) ? '无返回记录！' : (answer.message ?? '')),
      failed: readable,
      title: '错误信息!',
      creates: `attachment ${t_type} ${t_keyvalue} ${name}`,
      indicator: '加载中...',
    });
    const inspectAttachment = reply?.inspectAttachment;
    if (inspectAttachment) await this.opened.close({ operation: 'ok', inspectAttachment });
  }
}
