import { Component, DestroyRef, inject, input } from '@angular/core';
import type { Answer } from '../../../lists/answer';
import { TreeDisplayAction, TreeDisplayComponent } from '../../../lists/tree-display';
import { Code, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ServerReply, ok } from '../../../models/server-reply';
import {
  PartReply,
  ZudeTrackingEvent,
  partRefusal,
  takeoverRefusal,
} from '../../../models/service/part';
import { ZudeTicketDetail } from '../../../models/service/ticket';
import { PageActions, Sending, TRY_AGAIN } from '../../../navigation/page-actions';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { TicketPart, partTree } from './part-tree';

const API_PART_TAKEOVER = '/api/v1/part/takeoverPart';
const API_SAVE_DELIVERY_TO_PART_REC = '/api/v1/part/saveDeliveryToPartRec';
const API_RECEIVE_PART = '/api/v1/part/recParts';
const API_GET_SHIPINFO = '/api/v1/part/getshipinfo';

/** What changes a part; all else only shows something. */
const CHANGES = ['takeover', 'recParts', 'returnPartsApply'];

/** What a courier is asked with. */
interface Shipment {
  shipment?: string;
  expressNo?: string;
  shipper_id?: Code;
  operatedby_mobilephone?: string;
  mobilephone?: string;
}

interface TrackingReply extends ServerReply {
  msg?: string;
  json?: { result?: unknown; message?: string; data?: ZudeTrackingEvent[] | null };
}

/** The spare parts of a ticket's event, which are picked up, handed over and returned here. */
@Component({
  selector: 'ticket-parts',
  imports: [TreeDisplayComponent],
  template: `
    <h2>部件信息({{ ticket().value?.partSize }})</h2>
    <tree-display
      [layouts]="layouts"
      [treeData]="ticket().value?.partInfo"
      (treeOut)="setTreeAction($event)"
    />
  `,
  styles: `
    h2 {
      margin: 12px 0 0;
      padding: 10px 16px;
      border-bottom: 1px solid var(--line);
      font-size: 16px;
      font-weight: 600;
      color: var(--ion-color-primary);
    }
  `,
})
export class TicketParts {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);
  private readonly page = inject(PageActions);
  private readonly life = inject(DestroyRef);

  readonly ticket = input.required<Answer<ZudeTicketDetail>>();
  readonly layouts = [partTree];

  async setTreeAction({ action, group }: TreeDisplayAction<TicketPart>) {
    const part = CHANGES.includes(action) ? await this.newest(action, group) : group;
    if (!part) return;
    if (action === 'gotoPartDetail') void this.stack.push('ZudePartDetailPage', { part });
    if (action === 'returnPartsApply') void this.stack.push('ZudePartRtnPage', { part });
    if (action === 'takeover') void this.takeover(part);
    if (action === 'recParts') void this.recParts(part);
    if (action === 'shipInfo') {
      void this.gotoShipInfo({
        shipment: part.bpartner_name,
        expressNo: part.TRACKING_NO,
        shipper_id: part.ship_id,
        operatedby_mobilephone: part.operatedby_mobilephone,
        mobilephone: part.mobilephone,
      });
    }
    if (action === 'buyShipInfo') {
      void this.gotoShipInfo({
        shipment: part.buy_ship_name,
        expressNo: part.buy_tracking_no,
        shipper_id: part.buy_ship_id,
        operatedby_mobilephone: part.buy_operatedby_phone,
        mobilephone: part.buy_updateby_phone,
      });
    }
  }

  /** While the ticket is read again, it may have been done already: nothing then, if the part no longer offers it. */
  private async newest(action: string, tapped: TicketPart) {
    const ticket = this.ticket();
    if (!ticket.loading) return tapped;
    await this.page.once(
      () => ticket.ready(),
      () => undefined,
    );
    if (this.life.destroyed) return undefined;
    const offers = partTree.buttons!.find(([, name]) => name === action)![2]!;
    const isMeant = ({ zude_lgstcs_part_id: id }: TicketPart) =>
      same(id, tapped.zude_lgstcs_part_id);
    return linesOf(ticket.value?.partInfo).find((part) => isMeant(part) && offers(part));
  }

  private async takeover({ zude_lgstcs_part_id: partId }: TicketPart) {
    const eventno = this.ticket().value?.eventInfo?.event_no;
    const query = { partId, eventno };
    await this.send(() => this.zude.getCommonUrlInfo<PartReply>(API_PART_TAKEOVER, query), {
      done: '备件交接成功',
      refused: takeoverRefusal,
    });
    this.readAgain();
  }

  /** The server takes over what was delivered before the engineer confirms that it is there. */
  private async recParts({ zude_lgstcs_part_id: partId, zude_tkt_event_no: eventNo }: TicketPart) {
    const delivered = await this.send(() =>
      this.zude.postCommonUrlInfo<ServerReply>(API_SAVE_DELIVERY_TO_PART_REC, { eventNo }),
    );
    if (delivered) {
      const body = { partId, update_from: 3 };
      await this.send(() => this.zude.postCommonUrlInfo<PartReply>(API_RECEIVE_PART, body), {
        refused: partRefusal,
      });
    }
    this.readAgain();
  }

  private send<Reply extends ServerReply>(
    request: () => Promise<Reply | null>,
    told: Sending<Reply> = {},
  ) {
    return this.page.send(request, { as: 'toast', ...told });
  }

  /** Also after a refusal: a colleague may have been faster. */
  private readAgain() {
    if (!this.life.destroyed) void this.ticket().ask();
  }

  private async gotoShipInfo(query: Shipment) {
    const { shipment, expressNo } = query;
    const reply = await this.page.once(
      () => this.zude.getCommonUrlInfo<TrackingReply>(API_GET_SHIPINFO, { ...query }),
      () => this.page.toast(TRY_AGAIN),
    );
    if (reply === undefined || this.life.destroyed) return;
    const { result, message, data } = reply?.json ?? {};
    const shipinfo = linesOf(data);
    if (shipinfo.length) {
      void this.stack.push('ZudeShipinfoPage', { expressNo, shipment, shipinfo });
      return;
    }
    const why = !ok(reply) ? reply?.msg : same(result, false) ? message : '';
    this.page.alert(`${shipment ?? ''}(${expressNo ?? ''})`, why || '没有物流信息');
  }
}
