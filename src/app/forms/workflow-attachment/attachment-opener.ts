import { Injectable, OnDestroy, inject } from '@angular/core';
import { StoredAccount } from '../../auth/stored-account';
import { ServerFailure } from '../../auth/transport';
import { FileOpener } from '../../device/file-opener';
import { FileTransfer, STORAGE_DENIED, TransferFailure } from '../../device/file-transfer';
import { Files } from '../../device/files';
import { NativeService2 } from '../../device/native-service2';
import { InspectAttachment } from '../../models/flow';
import { Messages, readable } from '../../navigation/messages';
import { ModalPages } from '../../navigation/modal-pages';
import { MyPeople } from '../../providers/workflow/my-people-info';
import { AppState } from '../../state';

const API_downloadAttachment = '/api/v1/workflow/downloadAttachFile';

/**
 * Opens attachments: on the phone with the application for their type, in a browser on a page of the app. Each list has
 * its own: what is on its way when the user leaves does not open any more.
 */
@Injectable()
export class AttachmentOpener implements OnDestroy {
  private readonly state = inject(AppState);
  private readonly account = inject(StoredAccount);
  private readonly modals = inject(ModalPages);
  private readonly messages = inject(Messages);
  private readonly native = inject(NativeService2);
  private readonly transfer = inject(FileTransfer);
  private readonly files = inject(Files);
  private readonly opener = inject(FileOpener);
  private readonly people = inject(MyPeople);

  /** What is on its way to the phone: only the last one that was tapped opens. */
  coming?: InspectAttachment;

  ngOnDestroy() {
    this.coming = undefined;
  }

  /** The phone keeps its copy in the folder of that name. */
  async downloadAttachFile(attachment: InspectAttachment, folder: string) {
    const id = encodeURIComponent(attachment.n_inspect_attachment_id);
    const url = `${this.state.get(AppState.PROP_SERVER_URL)}${API_downloadAttachment}?id=${id}`;
    if (!this.transfer.present) {
      await this.modals.open('WebviewPage', { url, filename: attachment.filename });
      return;
    }
    if (this.coming === attachment) return;
    this.coming = attachment;
    let failed = '下载失败';
    try {
      const token = await this.token();
      if (!token) return;
      const copy = this.native.getFileLocalUrl(folder, attachment.filename);
      await this.download(url, copy, token);
      if (this.coming !== attachment) return;
      failed = '文件打开失败';
      await this.opener.open(copy, await this.files.mimeType(copy));
    } catch (failure) {
      if (this.coming === attachment) this.alert(failed, failure);
    } finally {
      if (this.coming === attachment) this.coming = undefined;
    }
  }

  /** The phone asks by itself, and renews no token that has expired meanwhile: any request of the app does. */
  private async download(url: string, copy: string, token: string) {
    const load = (bearer: string) =>
      this.transfer.download(url, copy, { token: bearer }).catch((failure: TransferFailure) => {
        if (failure.code === STORAGE_DENIED) throw new Error('请允许应用存储文件后重试');
        throw new ServerFailure(failure.data?.httpStatus ?? 0);
      });
    try {
      await load(token);
    } catch (failure) {
      await this.people.getPeopleInfo().catch(() => undefined);
      const renewed = await this.token();
      if (!renewed || renewed === token) throw failure;
      await load(renewed);
    }
  }

  private async token() {
    if (AppState.miniApp?.signs === 'erp') return this.account.hostToken;
    return this.account.text(AppState.KEY_SESSION_TOKEN);
  }

  private alert(title: string, failure: unknown) {
    void this.messages.alert({ title, subTitle: readable(failure) });
  }
}
