import { Component, DestroyRef, inject } from '@angular/core';
import { FlowNote, FlowPick } from '../../../forms/field-rows';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { PartReply, ZudePartInfo, partRefusal } from '../../../models/service/part';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { SENT_ROWS } from '../part-rows';
import { TRY_AGAIN } from '../texts';

const API_RECEIVE_PART = '/api/v1/part/recParts';

const ROWS: RecordRow<ZudePartInfo>[] = [
  ['派件人', 'dispatcher'],
  ['出库单号', 'doumentLineId'],
  ...SENT_ROWS,
  ['送件人', 'carrier'],
  ['送件人电话', 'carrier_phone'],
  ['快递单号', 'carrier_awb_no'],
  ['备件状态', 'partStatus'],
];

/** What the picker of delivered pieces closes with. */
type ChosenLine = { operation: 'cancel' } | { operation: 'select'; pn: string; sn: string };

/** Picks up a spare part, after saying which of the delivered pieces it is. */
@Component({
  selector: 'page-zude-part-receive',
  imports: [FlowNote, FlowPick, PAGE_PARTS, RecordRows],
  providers: [PageActions],
  template: `
    <ion-header>
      <ion-toolbar>
        <back-arrow slot="start" />
        <ion-title>备件详细信息</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <section>
        <flow-note label="ERP申请号" [value]="part.erpNo" />
        <flow-pick label="领件PN" [value]="part.part_received" (pick)="openSelectDialog()" />
        <flow-pick label="领件SN" [value]="part.part_received_sn" (pick)="openSelectDialog()" />
        <record-rows [rows]="ROWS" [record]="part" />
      </section>
    </ion-content>
    <ion-footer>
      <div class="foot">
        <ion-button fill="outline" (click)="back()">取消</ion-button>
        <ion-button (click)="receivePartsApply()">领件</ion-button>
      </div>
    </ion-footer>
  `,
  styles: `
    section {
      background: var(--ion-background-color);
    }
  `,
})
export class ZudePartReceivePage {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);
  private readonly modals = inject(ModalPages);
  private readonly page = inject(PageActions);
  private readonly life = inject(DestroyRef);

  /** The opener's own record, which sees what is chosen here. */
  part: ZudePartInfo = { zude_lgstcs_part_id: '' };
  readonly ROWS = ROWS;

  async openSelectDialog() {
    const { erpNo, zude_lgstcs_part_id: partid } = this.part;
    const chosen = await this.modals.open<ChosenLine>('ZudePartDeliveryPage', { erpNo, partid });
    if (chosen?.operation !== 'select') return;
    this.part.part_received = chosen.pn;
    this.part.part_received_sn = chosen.sn;
  }

  async receivePartsApply() {
    const body = { partId: this.part.zude_lgstcs_part_id, update_from: 3 };
    const reply = await this.page.send(
      () => this.zude.postCommonUrlInfo<PartReply>(API_RECEIVE_PART, body),
      { refused: partRefusal, failed: TRY_AGAIN, as: 'toast' },
    );
    if (reply && !this.life.destroyed) await this.stack.pop();
  }

  back() {
    void this.stack.pop();
  }
}
