import { Component } from '@angular/core';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { ZudePartInfo } from '../../../models/service/part';
import { PAGE_PARTS } from '../../../navigation/page-parts';

const ROWS: RecordRow<ZudePartInfo>[] = [
  ['ERP申请号:', 'erpNo'],
  ['申请PN:', 'part_apply'],
  ['申请时间:', 'partApplyTm'],
  ['责任人:', 'owner'],
  ['状态:', 'partStatus'],
  ['备注:', 'apply_part_desc'],
  ['ETA类型:', 'etaType'],
  ['ETAPN:', 'part_send'],
  ['ETA时间:', 'partSendTm'],
  ['领件PN:', 'part_received'],
  ['领件时间:', 'partReceiveTm'],
  ['返件PN:', 'part_returned'],
  ['返件时间:', 'partReturnTm'],
  ['备件号:', 'lgstcs_part_no'],
  ['事件单号:', 'zude_tkt_event_no'],
  ['申请的仓库:', 'part_apply_warehouse'],
  ['发送备件的sn:', 'part_send_sn'],
  ['发送备件的仓库:', 'part_send_warehouse'],
  ['快递:', 'carrier'],
  ['快递电话:', 'carrier_phone'],
  ['快递单号:', 'carrier_awb_no'],
  ['收到的备件SN:', 'part_received_sn'],
  ['收货地址:', 'deliveryAddr'],
  ['派件时间:', 'dispatchTm'],
  ['派件人:', 'dispatcher'],
  ['返件后得到的ERP入库单:', 'return_ref_in_order'],
  ['返回备件的sn:', 'part_returned_sn'],
  ['返件类型:', 'returnType'],
  ['临时备注:', 'eta_note'],
  ['备件申请备注:', 'apply_desc'],
  ['ETA的备件描述:', 'eta_part_desc'],
  ['领件的备件描述:', 'rec_part_desc'],
  ['返件的备件描述:', 'rtn_part_desc'],
];

/** All that is known of a spare part. */
@Component({
  selector: 'page-zude-part-detail',
  imports: [PAGE_PARTS, RecordRows],
  template: `
    <title-bar title="备件详细信息" />
    <ion-content>
      <section><record-rows [rows]="ROWS" [record]="part" /></section>
    </ion-content>
  `,
  styles: `
    :host {
      /* They are read, not tapped. */
      --row-height: 34px;
      --row-padding: 4px;
    }

    section {
      background: var(--ion-background-color);
    }
  `,
})
export class ZudePartDetailPage {
  part: ZudePartInfo = { zude_lgstcs_part_id: '' };
  readonly ROWS = ROWS;
}
