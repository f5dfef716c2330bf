import { Injectable } from '@angular/core';
import { Query } from '../../auth/transport';
import { linesOf } from '../../models/lines';
import { momentText } from '../../models/local-time';
import { PageQuery, PageReply, ServerReply } from '../../models/server-reply';
import {
  WorkFlowField,
  WorkflowInList,
  WorkflowMenuGroup,
  WorkflowMeta,
  WorkflowNext,
} from '../../models/workflow';
import { PageStack } from '../../navigation/page-stack';
import { AppState } from '../../state';
import { ServerClient } from '../server-client';
import {
  FlowAction,
  WORKFLOW_OPTIONS,
  actionUrl,
  isPlainRecord,
  non_custom_pageMap,
} from './routing-tables';

const API_WORKFLOW_LIST = '/api/v1/workflow/pending/list';
const API_WORKFLOW_NEXT = '/api/v1/workflow/custom/submit';
const API_WORKFLOW_SAVE = '/api/v1/workflow/custom/save';
const API_WORKFLOW_CLASSIFY = '/api/v1/workflow/list';
const API_TOUR_PRE = '/api/v1/workflow/tour';
const API_LABOR_PER = '/api/v1/workflow/leaveoffice';
const API_DEPTPAY = '/api/v1/workflow/deptpay';
const API_OUTLAY_LOCATIONCODE = '/api/v1/workflow/outlay/projectInfo';
const API_OUTLAY_FUNNEL = '/api/v1/activity/workflow/opportunityInfo';

export const NO_ERP_ACCOUNT = 'erp中不存在对应的用户';

export interface WorkflowListQuery extends PageQuery {
  title: string;
  /** The inbox tab: 1 pending, 2 finished, 3 closed. */
  key: number;
  /** 1 asks for the exact total. */
  getCount: 0 | 1;
}

type Id = number | string | null | undefined;

/** The client of the ERP server, with the queries of the approval flows. */
@Injectable({ providedIn: 'root' })
export class WorkflowProvider extends ServerClient {
  protected readonly base = AppState.PROP_SERVER_URL;
  protected readonly server = 'erp';

  readonly ACTION_APPROVE = 1;
  readonly ACTION_BACK = 4;
  readonly ACTION_FORWARD = 5;

  /** For the service reports, which the ticket mini-app shows, too: there its host signs them. */
  getReportInfo<Reply>(path: string, query?: Query) {
    const request = { method: 'GET', url: this.address(path), query } as const;
    return this.send<Reply | null>(request, !!AppState.miniApp);
  }

  alertShow2(title: string, message: string) {
    void this.messages.alert({ title, message });
  }

  gotoRoot(stack: PageStack) {
    return this.popToPage(stack, 'WorkflowListPage');
  }

  /** The name of a custom flow's form component. */
  gainWorkflowComponent(key: string) {
    return WORKFLOW_OPTIONS.find((row) => row.key === key)?.component;
  }

  getHaveAttachment(key: string) {
    return WORKFLOW_OPTIONS.find((row) => row.key === key)?.haveAttachment;
  }

  /** The company's time, every field padded: 2022-03-06 21:05:03. */
  getNowFormatDate() {
    return momentText(new Date());
  }

  /** Fails with the message `NO_ERP_ACCOUNT` when the host's user is unknown to the ERP. */
  getWorkflowList({ posStart, count, title, key, getCount }: WorkflowListQuery) {
    this.account.adoptUrlSession();
    const query = { posStart, count, title, status: key, getCount };
    return this.getCommonUrlInfo<PageReply<WorkflowInList>>(API_WORKFLOW_LIST, query);
  }

  /** The path is an inbox row's `url`, which may carry its own query. */
  getWorkflowDetail(path: string) {
    return this.getCommonUrlInfo<WorkflowMeta>(`/${path}`);
  }

  activeWorkflows() {
    return this.getCommonUrlInfo<WorkflowMenuGroup[]>(API_WORKFLOW_CLASSIFY);
  }

  getDialogData<Row>(dialogUrl: string, { posStart, count, where }: PageQuery & { where: string }) {
    const query = { posStart, count, where };
    return this.getCommonUrlInfo<ServerReply & PageReply<Row>>(`/${dialogUrl}`, query);
  }

  async doNextWorkFlow(flow: {
    meta: WorkflowMeta;
    action: FlowAction | number;
    reviewResult?: string;
  }): Promise<ServerReply> {
    const { meta, action, reviewResult } = flow;
    const { w_flow_definite_id } = meta.instance;
    if (isPlainRecord(w_flow_definite_id)) {
      // Only the copy that is sent takes the opinion, or the next submit would repeat it.
      const record = reviewResult ? { ...meta, reviewresult: reviewResult } : meta;
      return this.doNextUncustomizedWorkFlow(w_flow_definite_id, action as FlowAction, record);
    }
    const path = action === 'save' ? API_WORKFLOW_SAVE : API_WORKFLOW_NEXT;
    return this.postCommonUrlInfo(path, this.convertMeta(meta, action, reviewResult));
  }

  /** For the two custom flows that are saved as a plain record. */
  async doNextUncustomizedWorkFlow(
    definite_id: number,
    action: FlowAction,
    meta: WorkflowMeta,
  ): Promise<ServerReply> {
    const url = actionUrl(WORKFLOW_OPTIONS, definite_id, action);
    const opers: Partial<Record<FlowAction, number>> = {
      submit: this.ACTION_APPROVE,
      back: this.ACTION_BACK,
    };
    return this.postCommonUrlInfo(url, { ...meta, action: undefined, oper: opers[action] });
  }

  convertMeta(meta: WorkflowMeta, action: string | number, reviewResult?: string): WorkflowNext {
    const values = (fields?: WorkFlowField[] | null) =>
      linesOf(fields)
        .filter((field) => field.sql)
        .map(({ sql, value }) => ({ key: sql!, value }));
    return {
      oper: action,
      reviewresult: reviewResult || undefined,
      instance: { ...meta.instance },
      data: meta.forms ? { id: meta.forms.id, data: values(meta.forms.forms) } : undefined,
      subData:
        meta.subList === undefined
          ? undefined
          : linesOf(meta.subList).map(({ id, forms }) => ({
              id,
              data: linesOf(forms).map(values),
            })),
    };
  }

  async submitWorkFlowCommon(definite_id: number, action: FlowAction, form: object) {
    const url = actionUrl(non_custom_pageMap, definite_id, action);
    return this.postCommonUrlInfo<ServerReply>(url, form);
  }

  getDeptOrgs<Row>() {
    return this.getCommonUrlInfo<Row[]>(`${API_DEPTPAY}/horginfo`);
  }

  getDeptPayWays<Row>() {
    return this.getCommonUrlInfo<Row[]>(`${API_DEPTPAY}/payway`);
  }

  getDeptPayTypes<Row>() {
    return this.getCommonUrlInfo<Row[]>(`${API_DEPTPAY}/paytype`);
  }

  getDeptExpenseTypes<Row>() {
    return this.getCommonUrlInfo<Row[]>(`${API_DEPTPAY}/expenseType`);
  }

  getProjectReports<Row>(time: string, h_people_id: Id, name: string) {
    return this.getCommonUrlInfo<Row[]>(API_OUTLAY_LOCATIONCODE, { time, h_people_id, name });
  }

  getOpportunityReports<Row>(time: string, h_people_id: Id, name: string) {
    return this.getCommonUrlInfo<Row[]>(API_OUTLAY_FUNNEL, { time, h_people_id, name });
  }

  getTourTransportation<Row>() {
    return this.getCommonUrlInfo<Row[]>(`${API_TOUR_PRE}/transportationOptions`);
  }

  getTourProjectInfo<Row>(name: string) {
    return this.getCommonUrlInfo<Row[]>(`${API_TOUR_PRE}/projectInfo`, { name });
  }

  getTourOpportunityInfo<Row>(name: string) {
    return this.getCommonUrlInfo<Row[]>(`${API_TOUR_PRE}/opportunityInfo`, { name });
  }

  /** Without a page, the server decides how many it gives. */
  getLaborEmployInfo<Row>(name: string, page?: PageQuery) {
    const query = { name, ...(page && { count: page.count, posStart: page.posStart }) };
    return this.getCommonUrlInfo<Row[]>(`${API_LABOR_PER}/showEmployInfo`, query);
  }

  saveLabor(form: object) {
    return this.postCommonUrlInfo<ServerReply>(`${API_LABOR_PER}/save`, form);
  }

  deleteTour(w_flow_instance_id: Id, w_flow_noteoper_id: Id) {
    const ids = { w_flow_instance_id, w_flow_noteoper_id };
    return this.postCommonUrlInfo<ServerReply>(`${API_TOUR_PRE}/delete`, ids);
  }
}
