import { Component, OnInit, inject } from '@angular/core';
import { FREE, RowsAround, SHOWN } from '../../../forms/field-row';
import { FlowArea, FlowDate, FlowNote, FlowPick, FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { Check } from '../../../models/checks';
import { Code } from '../../../models/codes';
import { FORM_TYPES } from '../../../models/logistics/codes';
import { OutPlan, OutPlanDetail } from '../../../models/logistics/dispatch';
import { DeliveryDocument } from '../../../models/logistics/document';
import { ServerReply } from '../../../models/server-reply';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { GuardedPage } from '../../../navigation/page-stack';
import { Changes } from '../../../navigation/unsaved';
import { DispatchOrder, DispatchPage } from '../dispatch-header';
import { PickLists } from '../pick-lists';

const API_OUT_PLAN_INFO = '/api/v1/delivery/showplan';
const API_PEOPLE_INFO = '/api/v1/system/people/info';

interface Requester {
  name?: string;
  h_people_id?: Code;
}

interface PlanReply extends ServerReply {
  outplan?: OutPlanDetail;
  warehouseid?: Code;
  warehousename?: string;
}

const CHECKS: Check<DocDispatchPage>[] = [
  ['warehouseid', '请选择主责库房!'],
  ['received_address', '收货地址未填写！'],
  ['receivedby', '收货人未填写！'],
  ['received_tel', '联系电话未填写！'],
  [({ received_tel }) => /^1[0-9]{10}$/.test(received_tel), '联系电话请填写11位的手机号码！'],
];

/** The header of a dispatch order. A new order comes into being with its first line. */
@Component({
  selector: 'page-doc-dispatch',
  imports: [AnswerState, FlowArea, FlowChoice, FlowDate, FlowNote, FlowPick, FlowText, PAGE_PARTS],
  templateUrl: './doc-dispatch.html',
  styleUrl: '../header-form.scss',
  providers: [PageActions, { provide: RowsAround, useExisting: DocDispatchPage }],
})
export class DocDispatchPage extends DispatchPage implements GuardedPage, OnInit, RowsAround {
  private readonly modals = inject(ModalPages);
  private readonly pickLists = inject(PickLists);
  readonly changes = new Changes(() => this.typed);

  /** A document for a new order, otherwise the order. */
  info!: DeliveryDocument | OutPlan;

  warehouse = '';
  requestedby = '';
  readonly TYPES = FORM_TYPES;
  readonly asked = new Answer<object | null>(() =>
    this.action === 'add' ? this.askRequester() : this.queryOutPlan(),
  );

  ngOnInit() {
    if (this.action === 'add') {
      const { n_document_id, doc_type, ad_org_id, ...document } = this.info as DeliveryDocument;
      this.docid = n_document_id;
      this.type = doc_type;
      this.ad_org_id = ad_org_id;
      this.warehouse = document.warehousename ?? '';
      this.warehouseid = document.m_warehouse_id ?? '';
      this.requested = this.erp.getNowFormatDate();
    }
    void this.asked.ask();
  }

  private get typed() {
    const { type, warehouseid, requested, des, received_address, receivedby, received_tel } = this;
    return { type, warehouseid, requested, des, received_address, receivedby, received_tel };
  }

  rightOf() {
    const isHere = this.action === 'add' || this.n_outplan_id;
    return isHere && this.action !== 'view' ? FREE : SHOWN;
  }

  /** Only this page's own: the document keeps its warehouse. */
  async openSelectWarehouse() {
    const chosen = await this.pickLists.warehouse(this.info);
    if (!chosen) return;
    this.warehouse = chosen.name;
    this.warehouseid = chosen.m_warehouse_id;
  }

  async createDispatchDetail() {
    // The order, or who asks for it, may still be on its way.
    await this.actions.need(this.asked);
    if (!this.actions.check(this, CHECKS)) return;
    const { typed } = this;
    const order = await this.modals.open<DispatchOrder>('DocDispatch2Page', this.header);
    this.adopt(order);
    if (order?.saved) this.changes.settle(typed);
  }

  async saveOutPlan() {
    if (!this.actions.check(this, CHECKS)) return;
    const { typed } = this;
    if (await this.saveHeader('保存成功')) this.changes.settle(typed);
  }

  private async askRequester() {
    const person = await this.erp.getCommonUrlInfo<Requester | null>(API_PEOPLE_INFO);
    this.requestedby = person?.name ?? '';
    this.requestedbyId = person?.h_people_id ?? '';
    return person;
  }

  private async queryOutPlan() {
    const { n_outplan_id: id } = this.info as OutPlan;
    const reply = await this.erp.getCommonUrlInfo<PlanReply | null>(API_OUT_PLAN_INFO, { id });
    const order = reply?.outplan;
    if (!order) throw new Error(reply?.message || '没有数据');
    const header = {
      n_outplan_id: order.n_outplan_id,
      plan_id: order.name,
      docid: order.n_document_id,
      type: order.doc_type,
      warehouse: reply.warehousename ?? '',
      warehouseid: reply.warehouseid ?? '',
      requestedby: order.requestedby_name ?? '',
      requestedbyId: order.requestedby ?? '',
      requested: order.requested ?? '',
      received_address: order.received_address ?? '',
      receivedby: order.receivedby ?? '',
      received_tel: order.received_tel ?? '',
      des: order.description ?? '',
      ad_org_id: order.ad_org_id,
    };
    this.changes.own(() => Object.assign(this, header));
    return reply;
  }
}
