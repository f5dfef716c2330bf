import { Directive, inject } from '@angular/core';
import { Code } from '../../models/codes';
import { ServerReply } from '../../models/server-reply';
import { PageActions, TRY_AGAIN } from '../../navigation/page-actions';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';

const API_OUT_PLAN_SAVE = '/api/v1/delivery/saveOutPlan';
const API_saveOutPlanLine = '/api/v1/delivery/saveOutPlanLine';

/** The header of a dispatch order, as one page hands it to the next by these names. */
export interface DispatchHeader {
  action: 'add' | 'modify' | 'view';
  /** Empty until the order exists. */
  n_outplan_id: Code;
  /** The order's number. */
  plan_id: string;
  docid: Code;
  type: Code;
  requestedbyId: Code;
  /** As the server writes it: 2022-09-06 14:03:05. */
  requested: string;
  des: string;
  warehouseid: Code;
  ad_org_id: Code;
  received_address: string;
  receivedby: string;
  received_tel: string;
}

/** What a page gives back that may have created the order. */
export interface DispatchOrder extends Pick<DispatchHeader, 'n_outplan_id' | 'plan_id'> {
  /** It has saved the header that it was given. */
  saved?: boolean;
}

/** A page that has the header of a dispatch order and can save it. */
@Directive()
export abstract class DispatchPage implements DispatchHeader {
  protected readonly erp = inject(WorkflowProvider);
  protected readonly actions = inject(PageActions);

  action: DispatchHeader['action'] = 'add';
  n_outplan_id: Code = '';
  plan_id = '';
  docid: Code = '';
  type: Code = '';
  requestedbyId: Code = '';
  requested = '';
  des = '';
  warehouseid: Code = '';
  ad_org_id: Code = '';
  received_address = '';
  receivedby = '';
  received_tel = '';
  /** The server has the header as it was handed to this page, or as it was last saved here. */
  protected saved = false;

  get header(): DispatchHeader {
    const { action, n_outplan_id, plan_id, docid, type, requestedbyId, requested } = this;
    const { des, warehouseid, ad_org_id, received_address, receivedby, received_tel } = this;
    return {
      action,
      n_outplan_id,
      plan_id,
      docid,
      type,
      requestedbyId,
      requested,
      des,
      warehouseid,
      ad_org_id,
      received_address,
      receivedby,
      received_tel,
    };
  }

  get order(): DispatchOrder {
    const { n_outplan_id, plan_id, saved } = this;
    return { n_outplan_id, plan_id, saved };
  }

  /** Another page may have created the order. */
  protected adopt({ n_outplan_id, plan_id, saved }: Partial<DispatchOrder> = {}) {
    if (n_outplan_id) Object.assign(this, { n_outplan_id, plan_id });
    if (saved) this.saved = true;
  }

  /** True when it is saved: a new order has its key and number then. */
  protected async saveHeader(done = '') {
    const query = {
      id: this.n_outplan_id,
      doc_id: this.docid,
      doc_type: this.type,
      requestedby: this.requestedbyId,
      requested: this.requested,
      des: this.des,
      warehouse_id: this.warehouseid,
      adorgid: this.ad_org_id,
      received_address: this.received_address,
      receivedby: this.receivedby,
      received_tel: this.received_tel,
    };
    const saved = await this.actions.send(
      () =>
        this.erp.postCommonUrlInfo<ServerReply & { n_outplan_id?: Code; name?: string }>(
          API_OUT_PLAN_SAVE,
          '',
          query,
        ),
      {
        done,
        refused: TRY_AGAIN,
        creates: !this.n_outplan_id && `dispatch order ${this.docid}`,
        shownBy: ['OutPlanPage'],
      },
    );
    if (saved) this.adopt({ n_outplan_id: saved.n_outplan_id, plan_id: saved.name, saved: true });
    return !!saved;
  }

  /** Adds a line to the order, which has to exist. */
  protected async saveLine(line: {
    type: 1 | 2;
    docline_id: Code;
    qty: Code;
    no: string;
    rate: Code;
  }) {
    const { type, ...more } = line;
    const query = { type, id: this.n_outplan_id, ...more };
    const saved = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_saveOutPlanLine, '', query),
      {
        done: '操作成功',
        refused: TRY_AGAIN,
        creates: `dispatch line ${this.n_outplan_id} ${line.docline_id} ${line.no}`,
      },
    );
    return !!saved;
  }
}
