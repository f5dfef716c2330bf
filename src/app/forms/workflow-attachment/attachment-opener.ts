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
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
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
  private readonly erp = inject(WorkflowProvider);

  /** What is on its way to the phone: only the last one that was tapped opens. */
  coming?: InspectAttachment;

  ngOnDestroy() {
    this.coming = undefined;
  }

  /** The phone keeps its copy in the folder of that name. */
  async downloadAttachFile(attachment: InspectAttachment, folder: string) {
    const { n_inspect_attachment_id: id, filename } = attachment;
    const path = `${API_downloadAttachment}?id=${encodeURIComponent(id)}`;
    const url = this.state.get(AppState.PROP_SERVER_URL) + path;
    if (!this.transfer.present) {
      const load = (signal: AbortSignal) => this.erp.getFile(path, signal);
      await this.modals.open('WebviewPage', { url, filename, load });
      return;
    }
    if (this.coming === attachment) return;
    // It would go straight to the installer.
    if (/\.apk$/i.test(filename)) return this.alert('文件打开失败', '为了手机安全，不能打开安装包');
    this.coming = attachment;
    const { signIn } = this.account;
    let failed = '下载失败';
    try {
      const token = await this.token();
      if (!token) return;
      const copy = this.native.getFileLocalUrl(folder, filename);
      await this.download(url, copy, token);
      // What comes after the sign-out is no longer emptied with the rest.
      if (signIn !== this.account.signIn) return await this.files.remove(copy);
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
