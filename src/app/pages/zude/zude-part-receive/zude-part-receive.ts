import { Component, inject } from '@angular/core';
import { FlowPick } from '../../../forms/field-rows';
import { RecordRow } from '../../../forms/record-rows';
import { PartReply, ZudePartInfo, partRefusal } from '../../../models/service/part';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { PartForm, SENT_ROWS } from '../part-form';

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
  imports: [FlowPick, PartForm],
  providers: [PageActions],
  template: `
    <part-form act="领件" [part]="part" [rows]="ROWS" (confirm)="receivePartsApply()">
      <flow-pick label="领件PN" [value]="part.part_received" (pick)="openSelectDialog()" />
      <flow-pick label="领件SN" [value]="part.part_received_sn" (pick)="openSelectDialog()" />
    </part-form>
  `,
})
export class ZudePartReceivePage {
  private readonly zude = inject(ZudeProvider);
  private readonly modals = inject(ModalPages);
  private readonly page = inject(PageActions);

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
      { refused: partRefusal, as: 'toast' },
    );
    if (reply) await this.page.leave();
  }
}
