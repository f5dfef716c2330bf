import { Component } from '@angular/core';
import { FREE, RowsAround, SHOWN } from '../../../forms/field-row';
import { FlowArea, FlowDate, FlowNote, FlowPick, FlowText } from '../../../forms/field-rows';
import { FlowGroup } from '../../../forms/flow-group';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { TickAll } from '../../../lists/tick-all';
import { Ticks } from '../../../lists/ticks';
import { TreeNode } from '../../../lists/tree';
import { TreeDisplayAction } from '../../../lists/tree-display';
import { Code, isOn, same } from '../../../models/codes';
import { CodeName } from '../../../models/logistics/codes';
import { ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { SETTINGS } from '../../../settings';
import { LineTree } from '../line-tree';
import { SlipForm } from '../slip-form';
import { SlipLine, inoutLineInfo3, linesOfSlip } from '../slip-lines';
import { chooseReturnAddress } from './return-address';
import { SHIPMENT_CHECKS, ShipmentForm, shippedLines } from './shipment-checks';

const API_showShipment = '/api/v1/delivery/showShipment';
const API_createshipment = '/api/v1/delivery/createshipment';

const PRODUCTION = 5;
/** Shipped, or out of the carrier's hands for another reason. */
const GONE = [3, 21, 22];

interface ShipmentReply extends ServerReply {
  docno?: string;
  showReturnAddr?: Code | boolean;
  isBj?: Code | boolean;
  delivery?: { docType: Code; adOrgId: Code };
  adr?: string;
  whid?: Code;
  wh?: string;
}

/** Sends what is out of the warehouse: which parts, with whom, and to whom. */
@Component({
  selector: 'page-shipment-deal',
  imports: [
    AnswerState,
    FlowArea,
    FlowDate,
    FlowGroup,
    FlowNote,
    FlowPick,
    FlowText,
    LineTree,
    PAGE_PARTS,
    TickAll,
  ],
  templateUrl: './shipment-deal.html',
  styleUrl: '../header-form.scss',
  providers: [PageActions, { provide: RowsAround, useExisting: ShipmentDealPage }],
})
export class ShipmentDealPage extends SlipForm implements RowsAround, ShipmentForm {
  /** 1 for a usual shipment, 2 for one right after the slip was completed. */
  isDirect: Code = 1;
  deliveryStatusArray: CodeName[] = [];

  inout_id = '';
  doc_type: Code = '';
  ad_org_id: Code = '';
  adr = '';
  shipper: Code = '';
  hid: Code = '';
  shipdate = this.erp.getNowFormatDate();
  trackno = '';
  tr_trackno = true;
  /** Goes out where a carrier gives none; meanwhile, what was typed waits here for another carrier. */
  private otherTrackno = '---';
  peer_warehouse = '';
  peer_sid: Code = '';
  received = '';
  receivedby: Code = '';
  return_address = '';
  return_address_id: Code = '';
  des = '';
  showReturnAddr = false;
  isBj = false;
  /** The whole slip travels insured, as far as its button knows. */
  bjAll = false;

  readonly layout = inoutLineInfo3;
  readonly asked = new Answer(() => this.queryShipmentDeal());
  readonly inoutLines: Answer<TreeNode<SlipLine>[]> = new Answer(() =>
    linesOfSlip(
      this.erp,
      this.info.nInoutId,
      inoutLineInfo3,
      this.deliveryStatusArray,
      ({ nInoutlineId, status }) => {
        const before = this.lines.find((line) => same(line.nInoutlineId, nInoutlineId));
        return {
          hasCheckbox: !GONE.some((code) => same(code, status)),
          check: !!before?.check,
          isBjShow: this.isBj,
          ISBJ: before?.ISBJ ?? '',
        };
      },
    ),
  );

  readonly ticks = new Ticks<TreeNode<SlipLine>>(
    () => this.lines,
    'check',
    ({ hasCheckbox }) => !!hasCheckbox,
  );

  rightOf() {
    return this.asked.value ? FREE : SHOWN;
  }

  get lines() {
    return this.inoutLines.value ?? [];
  }

  /** It leaves for the workshop: no carrier takes it. */
  get isProduction() {
    return same(this.doc_type, PRODUCTION);
  }

  async showCustom() {
    const carrier = await this.pickLists.carrier();
    if (!carrier) return;
    this.shipper = carrier.name;
    this.hid = carrier.c_bpartner_id;
    const gives = !same(this.hid, SETTINGS.carriers.withoutNumber);
    if (gives === this.tr_trackno) return;
    this.tr_trackno = gives;
    [this.trackno, this.otherTrackno] = [this.otherTrackno, this.trackno];
  }

  async openSelectWarehouse() {
    const { ad_org_id } = this;
    const warehouse = await this.pickLists.warehouse({ ad_org_id }, 'select', {
      power: '&power=0',
    });
    if (!warehouse) return;
    this.peer_warehouse = warehouse.name;
    this.peer_sid = warehouse.m_warehouse_id;
  }

  async showUserList() {
    const user = await this.pickLists.receiver();
    if (!user) return;
    this.receivedby = user.ad_user_id;
    this.received = `${user.lastname ?? ''}${user.firstname ?? ''}`;
  }

  async chooseReturnAddress() {
    const address = await chooseReturnAddress(this.erp, this.actions);
    if (!address) return;
    this.return_address = address.name;
    this.return_address_id = address.id;
  }

  toggleBjAll() {
    this.bjAll = !this.bjAll;
    for (const line of this.lines) line.ISBJ = this.bjAll ? '1' : '0';
  }

  setTreeAction({ action, group }: TreeDisplayAction<SlipLine>) {
    if (action !== 'ISBJ') return;
    const buttons = [
      { text: '不保价', choose: () => void (group.ISBJ = '0') },
      { text: '保价', choose: () => void (group.ISBJ = '1') },
      { text: '取消' },
    ];
    void this.messages.choose(buttons, '是否保价');
  }

  async saveShipment() {
    if (!this.actions.check<ShipmentForm>(this, SHIPMENT_CHECKS)) return;
    const { query } = this;
    const parts = shippedLines(this).map(({ nInoutlineId }) => nInoutlineId);
    const sent = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_createshipment, '', query),
      {
        done: '保存成功',
        creates: `shipment of ${parts.join()}`,
        shownBy: ['OutPlanPage'],
      },
    );
    // Also after a refusal, or without an answer: some may have left.
    if (!sent) return void this.inoutLines.ask();
    this.operation = 'refresh';
    await this.close();
  }

  /** Whether a line travels insured may be said before it is ticked. */
  protected override get entered() {
    const insured = this.lines.filter(({ ISBJ }) => ISBJ);
    return [this.query, insured.map(({ nInoutlineId, ISBJ }) => [nInoutlineId, ISBJ])];
  }

  /** Pairs: two lines of a slip can serve one line of its document. */
  protected get query() {
    const lines = shippedLines(this);
    const query: [string, Code][] = [
      ['pid', this.info.nInoutId],
      ['adr', this.adr],
      ['hid', this.hid],
      ['date', this.shipdate],
      ['track', this.trackno],
      ['des', this.des],
      ['lineid', lines.map(({ nInoutlineId }) => nInoutlineId).join()],
      ['sid', this.peer_sid],
      ['receivedby', this.receivedby],
    ];
    if (this.showReturnAddr) query.push(['return_address', this.return_address_id]);
    if (this.isBj) {
      for (const { nDocumentLineId, ISBJ = '' } of lines) {
        query.push([`bj_${nDocumentLineId}`, ISBJ]);
      }
    }
    return query;
  }

  private async queryShipmentDeal() {
    const reply = await this.erp.getCommonUrlInfo<ShipmentReply | null>(API_showShipment, {
      id: this.info.nInoutId,
      isdirect: this.isDirect,
    });
    const delivery = reply?.delivery;
    if (!delivery) throw new Error(reply?.message || '没有数据');
    this.inout_id = reply.docno ?? '';
    this.showReturnAddr = isOn(reply.showReturnAddr);
    this.isBj = isOn(reply.isBj);
    this.doc_type = delivery.docType;
    this.ad_org_id = delivery.adOrgId;
    this.adr = reply.adr ?? '';
    this.peer_sid = reply.whid ?? '';
    this.peer_warehouse = reply.wh ?? '';
    if (this.isProduction) {
      this.trackno = 'N/A';
      this.shipper = this.hid = 0;
    }
    this.keep();
    // They have to know whether they can be insured.
    void this.inoutLines.ask();
    return reply;
  }
}
