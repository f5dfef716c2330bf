import { Component, inject } from '@angular/core';
import { PictureSource } from '../../../components/picture-source/picture-source';
import { FlowArea, FlowText } from '../../../forms/field-rows';
import { Code, same } from '../../../models/codes';
import { ServerReply } from '../../../models/server-reply';
import { ZudeTicketDetail } from '../../../models/service/ticket';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { GuardedPage, PageStack } from '../../../navigation/page-stack';
import { Changes } from '../../../navigation/unsaved';
import { Uploads } from '../../../providers/workflow/uploads';
import { ZudeProvider } from '../../../providers/zude/zude-provider';

const API_CANCEL_IMAGE = '/api/v1/ticket/cancelImage';

/** Sends in the paper report of a ticket, with its number, or says why that has to wait. */
@Component({
  selector: 'page-zude-image-upload',
  imports: [FlowArea, FlowText, PAGE_PARTS, PictureSource],
  providers: [PageActions],
  template: `
    <title-bar title="服务报告单上传" />
    <ion-content>
      <section>
        <flow-text label="服务报告单号" [required]="!mayWait" [(value)]="image_file_name" />
        @if (mayWait) {
          <flow-area label="暂不上传原因" [(value)]="oper_desc" />
        }
      </section>
      <picture-source #source (chosen)="uploadServiceReport($event)" />
    </ion-content>
    <ion-footer>
      <div class="foot">
        @if (mayWait) {
          <ion-button fill="outline" (click)="doNotUpload()">暂不上传</ion-button>
        } @else {
          <ion-button fill="outline" (click)="doBack()">返回</ion-button>
        }
        <ion-button (click)="uploadImg(source)">上传</ion-button>
      </div>
    </ion-footer>
  `,
  styles: `
    section {
      background: var(--ion-background-color);
    }
  `,
})
export class ZudeImageUploadPage implements GuardedPage {
  private readonly zude = inject(ZudeProvider);
  private readonly uploads = inject(Uploads);
  private readonly stack = inject(PageStack);
  private readonly page = inject(PageActions);

  tktInfo?: ZudeTicketDetail;
  /** Counts when there is no `tktInfo`. */
  zude_tkt_ticket_id: Code = '';
  /** 1: the engineer may give a reason instead. */
  notupladDisplay: Code = 0;

  image_file_name = '';
  oper_desc = '';
  readonly changes = new Changes(() => [this.image_file_name, this.oper_desc]);

  get mayWait() {
    return same(this.notupladDisplay, 1);
  }

  uploadImg(source: PictureSource) {
    if (this.image_file_name) source.getPicture();
    else this.page.toast('请输入服务报告单号');
  }

  async uploadServiceReport(picture: File | string) {
    const sent = await this.page.send(
      () => this.uploads.uploadServiceReport(picture, this.ticketId, this.image_file_name, '3'),
      {
        done: '上传服务报告单成功',
        refused: '上传服务报告单失败',
        creates: `service report ${this.ticketId}`,
        as: 'toast',
        indicator: '加载中...',
      },
    );
    if (sent) this.leave();
  }

  async doNotUpload() {
    if (!this.oper_desc) {
      this.page.toast('请输入暂不上传原因');
      return;
    }
    const body = { tktid: this.ticketId, oper_desc: this.oper_desc, update_from: 3 };
    const sent = await this.page.send(
      () => this.zude.postCommonUrlInfo<ServerReply>(API_CANCEL_IMAGE, body),
      { done: '提交成功', as: 'toast' },
    );
    if (sent) this.leave();
  }

  doBack() {
    void this.stack.pop();
  }

  private leave() {
    this.changes.settle();
    void this.page.leave();
  }

  private get ticketId() {
    return String(this.tktInfo?.tktInfo?.zude_tkt_ticket_id ?? this.zude_tkt_ticket_id);
  }
}
