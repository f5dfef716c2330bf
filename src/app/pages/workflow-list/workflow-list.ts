import { Component, DestroyRef, OnDestroy, OnInit, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { StoredAccount } from '../../auth/stored-account';
import { IconBadge } from '../../device/badge';
import { QuorinBadge } from '../../device/quorin-badge';
import { ListSearch } from '../../lists/list-search';
import { PagedList } from '../../lists/paged-list';
import { PagedRows } from '../../lists/paged-rows';
import { TabStrip } from '../../lists/tab-strip';
import { PageReply, refusalIn } from '../../models/server-reply';
import {
  WorkflowInList,
  WorkflowMenuEntry,
  WorkflowNavParams,
  WorkflowStatus,
} from '../../models/workflow';
import { Events } from '../../navigation/events';
import { TICKET_TAB } from '../../navigation/main-tabs';
import { Messages, readable } from '../../navigation/messages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageName, PageRegistry } from '../../navigation/page-registry';
import { PageStack } from '../../navigation/page-stack';
import { WaitingMessage } from '../../navigation/waiting-message';
import { getNonCustomPage20181012 } from '../../providers/workflow/routing-tables';
import {
  NO_ERP_ACCOUNT,
  WorkflowListQuery,
  WorkflowProvider,
} from '../../providers/workflow/workflow-provider';
import { AppState } from '../../state';

addIcons({ add });

const PAGE_SIZE = 20;

/** What the page asks for first. */
export const FIRST_ROWS: WorkflowListQuery = {
  posStart: 0,
  count: PAGE_SIZE,
  title: '',
  key: 1,
  getCount: 0,
};

/** Which page shows a flow. */
const pageOf = ({ key, w_flow_definite_id }: WorkflowInList) =>
  getNonCustomPage20181012(key, w_flow_definite_id) || 'WorkflowCommonPage';

interface InboxTab {
  status: WorkflowStatus;
  label: string;
  list: PagedList<WorkflowInList>;
  /** The flows that the user has just dealt with, until the list knows whether they still belong there. */
  done: Set<string>;
}

/** The approval inbox: what waits for the user, what they have handled and what has ended. */
@Component({
  selector: 'page-workflow-list',
  imports: [ListSearch, PAGE_PARTS, PagedRows, TabStrip],
  templateUrl: './workflow-list.html',
  styleUrl: './workflow-list.scss',
})
export class WorkflowListPage implements OnInit, OnDestroy {
  /** The answer to `FIRST_ROWS`, when the app has asked before this page was made. */
  firstRows?: Promise<PageReply<WorkflowInList>>;

  private readonly stack = inject(PageStack);
  private readonly registry = inject(PageRegistry);
  private readonly erp = inject(WorkflowProvider);
  private readonly events = inject(Events);
  private readonly messages = inject(Messages);
  private readonly waiting = inject(WaitingMessage);
  private readonly account = inject(StoredAccount);
  private readonly iconBadge = inject(IconBadge);
  private readonly hostBadge = inject(QuorinBadge);
  private readonly page = inject(DestroyRef);

  readonly inDivoriv = !!AppState.miniApp;
  readonly workflowsOptions: InboxTab[] = [
    this.tab('pending', '待处理', 1),
    this.tab('finished', '已处理', 2),
    this.tab('closed', '已关闭', 3),
  ];
  readonly titles = this.workflowsOptions.map(({ label }) => label);
  curStatus: WorkflowStatus = 'pending';
  /** Until the first load of the pending list has ended, well or not. */
  firstLoad = true;
  /** The list has been asked for since the user was here. */
  private renewing = false;

  private stopListening = this.listen();

  ngOnInit() {
    void this.current.list.reload().then(() => {
      this.firstLoad = false;
      const flows = this.current.list.rows.slice(0, 7);
      this.registry.prepare(...flows.map(pageOf), 'WorkflowMenuPage');
    });
  }

  ngOnDestroy() {
    this.stopListening();
  }

  ionViewWillEnter() {
    // Another inbox may have lain over a form of this one.
    this.stopListening = this.listen();
    this.waiting.cameBack();
    if (this.waiting.fields) this.openWaitingMessage();
    else if (!this.firstLoad && !this.renewing) void this.current.list.renew();
  }

  get current() {
    return this.workflowsOptions.find((tab) => tab.status === this.curStatus)!;
  }

  segmentChanged(status: WorkflowStatus) {
    if (status === this.curStatus) return;
    this.curStatus = status;
    void this.current.list.reload();
  }

  navWorkflow(flow: WorkflowInList) {
    const page = pageOf(flow);
    const { id, taskid, title, key, name, url } = flow;
    if (page !== 'WorkflowCommonPage') {
      return this.open(page, { id, title, taskid, url, status: this.curStatus });
    }
    const status = url?.includes('?', 1) ? `&status=${this.curStatus}` : '';
    return this.open(page, { key, name, url: url + status, id, taskid });
  }

  isDone({ id }: WorkflowInList) {
    return this.current.done.has(String(id));
  }

  heldAsAgent(flow: WorkflowInList) {
    return this.curStatus === 'pending' && Number(flow.agent) === 1;
  }

  /** The host's token comes with the answer to the first request. */
  doCreateFlow() {
    if (this.inDivoriv && !this.account.hostToken) return;
    void this.stack.push('WorkflowMenuPage', {
      callback: async (flow: WorkflowMenuEntry) => this.newWorkflow(flow),
      callback2: async (flow: WorkflowMenuEntry, page: PageName) =>
        this.newconCustomWorkflow(flow, page),
    });
  }

  private newWorkflow(flow: WorkflowMenuEntry) {
    const { definite_KEY: key, definite_NAME: name, url, id, taskid } = flow;
    void this.open('WorkflowCommonPage', { key, name, url, id, taskid });
  }

  private newconCustomWorkflow(flow: WorkflowMenuEntry, page: PageName) {
    void this.open(page, { id: '', title: flow.definite_NAME, taskid: '0', status: 'new' });
  }

  private open(page: PageName, inputs: Omit<WorkflowNavParams, 'callback'>) {
    this.renewing = false;
    const callback = async () => {
      const { done, list } = this.current;
      done.add(String(inputs.id));
      this.renewing = true;
      void list.renew().then(() => (this.renewing = false));
    };
    return this.stack.push(page, { ...inputs, callback });
  }

  private listen() {
    return this.events.replace('workflow:changeTab', (tab: string) => this.changeTab(tab));
  }

  private changeTab(tab: string) {
    if (tab === '') this.curStatus = 'pending';
    else if (this.waiting.fields) return;
    if (this.waiting.fields) this.openWaitingMessage();
    else void this.current.list.renew();
  }

  /** A ticket's message stays for the ticket tab. */
  private openWaitingMessage() {
    const flow = this.waiting.fields!;
    if (!this.inDivoriv && flow.msg_type === 'zude' && flow.zude_tkt_ticket_id) {
      this.events.publish('nav:changeTab', String(TICKET_TAB), Date.now());
    } else {
      void this.waiting.open(async () => !flow.id || this.navWorkflow(flow as WorkflowInList));
    }
  }

  private tab(status: WorkflowStatus, label: string, key: number): InboxTab {
    const done = new Set<string>();
    let query: WorkflowListQuery;
    const list = new PagedList<WorkflowInList>(
      PAGE_SIZE,
      (page, title) => {
        query = { ...page, title, key, getCount: 0 };
        const { firstRows } = this;
        this.firstRows = undefined;
        return firstRows ?? this.erp.getWorkflowList(query);
      },
      '',
      (failure) => {
        done.clear();
        if (failure) this.showFailure(failure);
        else void this.settleTotal(list, query);
      },
    );
    list.keeps = true;
    return { status, label, list, done };
  }

  /** A first total may be rough; while it promises more rows the server is asked to count them. */
  private async settleTotal(list: PagedList<WorkflowInList>, query: WorkflowListQuery) {
    const { rows } = list;
    if (list.more) {
      const reply = await this.erp
        .getWorkflowList({ ...query, getCount: 1 })
        .catch(() => undefined);
      const total = parseInt(String(reply?.totalCount));
      // Without a number the server has refused to count, and a refusal may come with one, too.
      if (isNaN(total) || refusalIn(reply) || list.rows !== rows) return;
      list.totalCount = total;
    }
    // A reply after the sign-out must not bring the count back.
    if (query.key === 1 && !this.page.destroyed) this.showBadge(list);
  }

  private showBadge({ totalCount, rows }: PagedList<WorkflowInList>) {
    AppState.APP_BADGE = totalCount;
    AppState.PENDING_LIST = rows;
    if (this.inDivoriv) this.hostBadge.setBadge(totalCount);
    else void this.iconBadge.set(totalCount);
  }

  private showFailure(failure: unknown) {
    // The user has signed out meanwhile.
    if (this.page.destroyed) return;
    const text = readable(failure);
    if (!this.inDivoriv) void this.messages.toast(text, 2000);
    else if (text === NO_ERP_ACCOUNT) this.erp.alertShow(text);
  }
}
