import { Component, inject } from '@angular/core';
import { FREE, RowsAround, SHOWN } from '../../../forms/field-row';
import { FlowArea, FlowDate, FlowNote, FlowPick } from '../../../forms/field-rows';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { Check } from '../../../models/checks';
import { Code, same } from '../../../models/codes';
import { FORM_TYPES, TRANSFER, codeName } from '../../../models/logistics/codes';
import { InOutDetail } from '../../../models/logistics/slip';
import { ServerReply } from '../../../models/server-reply';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageActions, TRY_AGAIN } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { SlipForm } from '../slip-form';

const API_getxmlbyid = '/api/v1/delivery/getxmlbyid';
const API_getinfobypairno = '/api/v1/delivery/getinfobypairno';
const API_save = '/api/v1/delivery/save';

interface SlipReply extends ServerReply {
  obj?: InOutDetail;
}

/** What a slip takes over from its document. */
interface DocumentDefaults extends ServerReply {
  peer_bp_id?: Code;
  name?: string;
  m_warehouse_id?: Code;
  name2?: string;
  peer_warehouse_id?: Code;
  name3?: string;
  peer_location?: string;
}

const CHECKS: Check<DeliveryDealPage>[] = [
  ['inout_date', '业务时间/出库时间未填写!'],
  ['pairno', '关联单号未填写!'],
  ['warehouse', '库房未填写!'],
];

/** The header of an outbound slip: whose goods leave which warehouse for where. */
@Component({
  selector: 'page-delivery-deal',
  imports: [AnswerState, FlowArea, FlowDate, FlowNote, FlowPick, PAGE_PARTS],
  templateUrl: './delivery-deal.html',
  styleUrl: '../header-form.scss',
  providers: [PageActions, { provide: RowsAround, useExisting: DeliveryDealPage }],
})
export class DeliveryDealPage extends SlipForm implements RowsAround {
  private readonly modals = inject(ModalPages);

  action: 'modify' | 'view' = 'view';

  inout_id = '';
  inout_date = '';
  n_document_id: Code = '';
  pairno = '';
  type: Code = '';
  custom = '';
  c_bpartner_id: Code = '';
  warehouse = '';
  m_warehouse_id: Code = '';
  peer_warehouse = '';
  peer_sid: Code = '';
  adr = '';
  des = '';
  ad_org_id: Code = '';

  /** Not on the screen: they go back as they came. */
  state: Code = '';
  shipperId: Code = '';
  shipper = '';
  shipdate = '';
  trackno = '';

  readonly asked = new Answer(() => this.queryDeliveryDeal());
  /** Of the document that was chosen last. */
  defaults = this.defaultsOfDocument();

  rightOf() {
    return this.asked.value && this.action === 'modify' ? FREE : SHOWN;
  }

  get isTransfer() {
    return same(this.type, TRANSFER);
  }

  get typeName() {
    return codeName(FORM_TYPES, this.type);
  }

  async showDocument() {
    const document = await this.pickLists.document(this.type);
    if (!document) return;
    this.pairno = document.name ?? '';
    this.n_document_id = document.n_document_id;
    this.adr = document.peer_location ?? '';
    this.type = document.doc_type;
    // Those of another document.
    this.custom = this.warehouse = this.peer_warehouse = '';
    this.c_bpartner_id = this.m_warehouse_id = this.peer_sid = '';
    this.defaults = this.defaultsOfDocument();
    void this.defaults.ask();
  }

  async showCustom() {
    const customer = await this.pickLists.customer();
    if (!customer) return;
    this.custom = customer.name;
    this.c_bpartner_id = customer.c_bpartner_id;
  }

  async openSelectWarehouse() {
    const chosen = await this.pickLists.warehouse({ ad_org_id: this.ad_org_id });
    if (!chosen) return;
    this.warehouse = chosen.name;
    this.m_warehouse_id = chosen.m_warehouse_id;
  }

  async deliveryDetail() {
    // The document's type may still be on its way.
    if (!(await this.actions.need(this.asked))) return;
    const { action, info, type } = this;
    await this.modals.open('DeliveryDeal2Page', { action, info, type });
  }

  async saveDelivery() {
    const { defaults } = this;
    if (defaults.loading) await this.actions.need(defaults);
    if (!this.actions.check(this, CHECKS)) return;
    // The slip would lose what its user has not chosen instead.
    const receiver = this.isTransfer ? this.peer_sid : this.c_bpartner_id;
    if (defaults.failure && !receiver && !(await this.actions.need(defaults))) return;
    const { query } = this;
    const saved = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_save, '', query),
      { done: '保存成功', refused: TRY_AGAIN },
    );
    if (!saved) return;
    this.operation = 'refresh';
    this.keep(query);
  }

  protected get query() {
    return {
      id: this.info.nInoutId,
      date: this.inout_date,
      pid: this.n_document_id,
      type: this.type,
      state: this.state,
      cid: this.c_bpartner_id,
      wid: this.m_warehouse_id,
      des: this.des,
      hid: this.shipperId,
      date2: this.shipdate,
      track: this.trackno,
      dt: this.type,
      adr: this.adr,
      peer_wid: this.peer_sid,
    };
  }

  private async queryDeliveryDeal() {
    const query = { id: this.info.nInoutId };
    const reply = await this.erp.getCommonUrlInfo<SlipReply | null>(API_getxmlbyid, query);
    const obj = reply?.obj;
    if (!obj) throw new Error(reply?.message || '没有数据');
    Object.assign(this, {
      inout_id: obj.documentno,
      inout_date: obj.dateinout ?? '',
      n_document_id: obj.nDocumentId ?? '',
      pairno: obj.n_document_name ?? '',
      type: obj.docType ?? '',
      state: obj.status ?? '',
      custom: obj.peer_bp_name ?? '',
      c_bpartner_id: obj.peerBpId ?? '',
      warehouse: obj.m_warehouse_name ?? '',
      m_warehouse_id: obj.mWarehouseId ?? '',
      peer_warehouse: obj.peer_warehouse_name ?? '',
      peer_sid: obj.peerWarehouseId ?? '',
      adr: obj.peerLocation ?? '',
      shipperId: obj.shipperId ?? '',
      shipper: obj.shippername ?? '',
      shipdate: obj.dateshipping ?? '',
      trackno: obj.trackingNo ?? '',
      des: obj.description ?? '',
      ad_org_id: obj.adOrgId ?? '',
    });
    this.keep();
    return obj;
  }

  private defaultsOfDocument() {
    return new Answer(() => this.showpairdocline());
  }

  /** Fills in what its user has not chosen or typed in the meantime. */
  private async showpairdocline() {
    const { n_document_id: id, adr } = this;
    const query = { id };
    const reply = await this.erp.getCommonUrlInfo<DocumentDefaults | null>(
      API_getinfobypairno,
      query,
    );
    // Another document was chosen since.
    if (!reply || !same(id, this.n_document_id)) return reply;
    if (!this.c_bpartner_id) {
      this.c_bpartner_id = reply.peer_bp_id ?? '';
      this.custom = reply.name ?? '';
    }
    if (!this.m_warehouse_id) {
      this.m_warehouse_id = reply.m_warehouse_id ?? '';
      this.warehouse = reply.name2 ?? '';
    }
    this.peer_sid = reply.peer_warehouse_id ?? '';
    this.peer_warehouse = reply.name3 ?? '';
    if (this.adr === adr) this.adr = reply.peer_location ?? adr;
    return reply;
  }
}
