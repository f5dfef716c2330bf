import { Component, OnInit, inject } from '@angular/core';
import { FREE, RowsAround, SHOWN } from '../../../../forms/field-row';
import { FlowArea, FlowDate, FlowPick, FlowText } from '../../../../forms/field-rows';
import { FlowChoice } from '../../../../forms/flow-choice';
import { Check, firstMissing } from '../../../../models/checks';
import { Code, nameOf, same } from '../../../../models/codes';
import { dateText } from '../../../../models/local-time';
import { ServerReply } from '../../../../models/server-reply';
import { ZudeWorkPoint } from '../../../../models/service/event';
import { INTERNAL_SUPPORT, REQUEST_TYPES } from '../../../../models/service/request-types';
import { ModalPages } from '../../../../navigation/modal-pages';
import { PageActions } from '../../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../../navigation/page-parts';
import { GuardedPage } from '../../../../navigation/page-stack';
import { Changes } from '../../../../navigation/unsaved';
import { ZudeProvider } from '../../../../providers/zude/zude-provider';

const API_newServiceRequest = '/api/v1/event/newServiceRequest';

const NOTHING = { value: '', text: '--请选择--' };

/** What was saved waits for its review. */
const WAITING = '待主管审核';
/** Nobody changes a request then, nor one that has passed it. */
const LOCKED = [WAITING, '已归档'];

const NEW_REQUEST = {
  tkt_type: '' as Code,
  breakdown_id: '' as Code,
  n_locationcode_id: '' as Code,
  project_num: '',
  sales_opportunity_id: '' as Code,
  funnel_name: '',
  bpartner_name: '',
  service_start_time: '',
  service_end_time: '',
  request_context: '',
};

type Request = typeof NEW_REQUEST;

/** Under which names the list of requests has them. */
const LISTED: [keyof Request, keyof ZudeWorkPoint][] = [
  ['tkt_type', 'tkt_type'],
  ['breakdown_id', 'breakdown_id'],
  ['n_locationcode_id', 'lc_id'],
  ['project_num', 'lc_num'],
  ['sales_opportunity_id', 'funnel_id'],
  ['funnel_name', 'funnel_name'],
  ['bpartner_name', 'event_cust_name'],
  ['service_start_time', 'SERVICE_START_TIME'],
  ['service_end_time', 'SERVICE_end_TIME'],
  ['request_context', 'event_desc'],
];

const isInternal = ({ tkt_type }: Request) => same(tkt_type, INTERNAL_SUPPORT);
const timeOf = (text: string) => new Date(dateText(text).replace(' ', 'T')).getTime();

const CHECKS: Check<Request>[] = [
  [
    (request) => isInternal(request) || request.project_num || request.funnel_name,
    '请选择项目号或者商机号',
  ],
  [(request) => isInternal(request) || request.bpartner_name, '客户名称不能为空'],
  ['service_start_time', '处理开始时间不能为空'],
  ['service_end_time', '处理结束时间不能为空'],
  [
    ({ service_start_time, service_end_time }) =>
      timeOf(service_end_time) > timeOf(service_start_time),
    '处理结束时间必须大于处理开始时间!',
  ],
  ['tkt_type', '请选择派工单类型'],
  ['breakdown_id', '请选择故障因素'],
  ['request_context', '请求内容不能为空'],
];

/** What the picker of projects and sales opportunities closes with. */
type ChosenProjectOrFunnel =
  | { operation: 'cancel' }
  | {
      operation: 'select';
      selectInfo: { type: Code; id: Code; no: string; name: string; bpartner_name: string };
    };

/** Files a piece of support work, and corrects one that was sent back. */
@Component({
  selector: 'page-new-work-point',
  imports: [FlowArea, FlowChoice, FlowDate, FlowPick, FlowText, PAGE_PARTS],
  providers: [PageActions, { provide: RowsAround, useExisting: NewWorkPointPage }],
  templateUrl: './new-work-point.html',
  styles: `
    section {
      background: var(--ion-background-color);
    }
  `,
})
export class NewWorkPointPage implements GuardedPage, OnInit, RowsAround {
  private readonly zude = inject(ZudeProvider);
  private readonly modals = inject(ModalPages);
  private readonly page = inject(PageActions);

  /** An earlier request; without one the page files a new one. */
  info?: ZudeWorkPoint;
  /** Hears how a list shows what was saved: the user may come back to the form before the list has come again. */
  saved?: (row: Partial<ZudeWorkPoint>) => void;

  request = { ...NEW_REQUEST };
  /** "1": for a project, "2": for a sales opportunity. */
  selectType: Code = '1';
  readonly changes = new Changes(() => this.request);

  readonly TYPES = [NOTHING, ...REQUEST_TYPES];
  breakdown_idArray = [NOTHING];

  ngOnInit() {
    const { info } = this;
    if (info) {
      this.tktTypeChange(info.tkt_type ?? '');
      const held = LISTED.map(([member, name]) => [member, info[name] ?? '']);
      Object.assign(this.request, Object.fromEntries(held));
      if (info.funnel_id) this.selectType = '2';
    }
  }

  get disableFlg() {
    return LOCKED.includes(this.info?.point_status ?? '');
  }

  rightOf() {
    return this.disableFlg ? SHOWN : FREE;
  }

  get internal() {
    return isInternal(this.request);
  }

  get purpose() {
    return same(this.selectType, 1) ? this.request.project_num : this.request.funnel_name;
  }

  tktTypeChange(tkt_type: Code) {
    const type = REQUEST_TYPES.find(({ value }) => same(value, tkt_type));
    this.breakdown_idArray = [NOTHING, ...(type?.factors ?? [])];
    Object.assign(this.request, { tkt_type, breakdown_id: '' });
    if (this.internal) this.setPurpose({});
  }

  async openSelectModal() {
    const chosen = await this.modals.open<ChosenProjectOrFunnel>('ProjectOrFunnelSelectPage');
    if (chosen?.operation !== 'select') return;
    const { type, id, no, name, bpartner_name } = chosen.selectInfo;
    this.selectType = type;
    this.setPurpose(
      same(type, 1)
        ? { n_locationcode_id: id, project_num: no, bpartner_name }
        : { sales_opportunity_id: id, funnel_name: name, bpartner_name },
    );
  }

  async openTkt() {
    const { request } = this;
    const missing = firstMissing(request, CHECKS);
    if (missing) {
      this.page.complain(missing);
      return;
    }
    const body = {
      zude_tkt_ticket_id: this.info?.zude_tkt_ticket_id ?? '',
      zude_tkt_event_id: this.info?.zude_tkt_event_id ?? '',
      user_point_id: this.info?.user_point_id ?? '',
      tkt_type: request.tkt_type,
      breakdown_id: request.breakdown_id,
      locid: request.n_locationcode_id,
      lc_num: request.project_num,
      sales_opportunity_id: request.sales_opportunity_id,
      link_cust: request.bpartner_name,
      service_start_time: request.service_start_time,
      service_end_time: request.service_end_time,
      request_context: request.request_context,
      update_from: 3,
    };
    const reply = await this.page.send(
      () => this.zude.postCommonUrlInfo<ServerReply>(API_newServiceRequest, body),
      {
        done: '服务请求保存成功',
        refused: ({ message }) => `服务请求保存失败${message ?? ''}`,
        // Nobody does two things at once.
        creates: !body.user_point_id && `service request ${body.service_start_time}`,
        shownBy: ['ZudeTicketPage', { shown: 'selfService' }],
        as: { refused: 'toast', failed: 'toast' },
      },
    );
    if (!reply) return;
    this.changes.settle();
    this.saved?.(this.row);
    await this.page.leave();
  }

  private get row(): Partial<ZudeWorkPoint> {
    const { request } = this;
    return {
      ...Object.fromEntries(LISTED.map(([member, name]) => [name, request[member]])),
      tkt_type_name: nameOf(request.tkt_type, REQUEST_TYPES),
      breakdown_id_name: nameOf(request.breakdown_id, this.breakdown_idArray),
      point_status: WAITING,
    };
  }

  /** What is not named is emptied. */
  private setPurpose(purpose: Partial<Request>) {
    const { n_locationcode_id, project_num, sales_opportunity_id, funnel_name, bpartner_name } =
      NEW_REQUEST;
    Object.assign(
      this.request,
      { n_locationcode_id, project_num, sales_opportunity_id, funnel_name, bpartner_name },
      purpose,
    );
  }
}
