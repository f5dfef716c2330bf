import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { Code } from '../../../models/codes';
import { ServerReply, refusalIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { ZudeProvider } from '../../../providers/zude/zude-provider';

const API_DELIVERY_LINE = '/api/v1/part/findDeliveryPart';
const API_SAVE_PART_DELIVERY = '/api/v1/part/savePartDeliveryInfo';

/** One piece of what the warehouse has sent. */
interface ZudeDeliveredLine {
  n_inoutline_id: Code;
  n_document_id?: Code;
  pn: string;
  sn: string;
  band?: string;
  description?: string;
  /** Whether it already belongs to a part. */
  ismap?: string;
}

interface DeliveryReply extends ServerReply {
  product?: ZudeDeliveredLine[];
  error?: string;
}

const LINES: RecordText<ZudeDeliveredLine>[][] = [
  [['ERP申请号:', 'n_document_id']],
  [
    ['发货PN:', 'pn'],
    ['发货SN:', 'sn'],
  ],
  [['品牌:', 'band']],
  [['备件描述:', 'description']],
  [['是否已对应:', 'ismap']],
];

/** Says which of the delivered pieces a part is. The server knows it before the part is picked up. */
@Component({
  selector: 'page-zude-part-delivery',
  imports: [PickList, RecordLines],
  providers: [PageActions],
  template: `
    <pick-list
      title="选择接收的备件"
      empty="该申请还没有发货"
      [searchable]="false"
      [list]="list"
      (confirm)="selectProduct($event)"
      (leave)="modalPage.close({ operation: 'cancel' })"
    >
      <ng-template let-row><record-lines [lines]="LINES" [record]="row" /></ng-template>
    </pick-list>
  `,
})
export class ZudePartDeliveryPage {
  private readonly zude = inject(ZudeProvider);
  private readonly page = inject(PageActions);
  readonly modalPage = inject<ModalPage<object>>(ModalPage);
  erpNo = '';
  partid: Code = '';
  readonly LINES = LINES;

  /** All of them come at once. */
  readonly list = new PagedList<ZudeDeliveredLine>(
    Infinity,
    async () => {
      const query = { erpNo: this.erpNo };
      const reply = await this.zude.getCommonUrlInfo<DeliveryReply>(API_DELIVERY_LINE, query);
      if (!reply || refusalIn(reply)) throw new Error(`查询失败${reply?.error ?? ''}`);
      return { rows: reply.product };
    },
    '',
  );

  async selectProduct({ n_inoutline_id, pn, sn }: ZudeDeliveredLine) {
    const body = { partid: this.partid, deliveryline: String(n_inoutline_id) };
    const saved = await this.page.send(
      () => this.zude.postCommonUrlInfo<ServerReply>(API_SAVE_PART_DELIVERY, body),
      { as: 'toast' },
    );
    if (saved) await this.modalPage.close({ operation: 'select', sn, pn });
    // A colleague may have taken the piece.
    else void this.list.renew();
  }
}
