import { Component, inject, input, output } from '@angular/core';
import { same } from '../../../models/codes';
import { ServerReply } from '../../../models/server-reply';
import { OPERATIONS, Operation, ZudeTicketDetail } from '../../../models/service/ticket';
import { PageActions } from '../../../navigation/page-actions';
import { PageCall } from '../../../navigation/page-registry';
import { PageStack } from '../../../navigation/page-stack';
import { WayOut } from '../../../navigation/way-out';
import { ZudeProvider } from '../../../providers/zude/zude-provider';

const API_TICKET_CHECKIFGOING = '/api/v1/ticket/checkIfGoing';
const API_TICKET_CHECKIFGOING2 = '/api/v1/ticket/checkIfGoing2';
const API_TICKET_CHECKIFGOING3 = '/api/v1/ticket/checkIfGoing3';

/** What can come next, each with the buttons that stand beside it. */
const STEPS: [Operation, ...string[]][] = [
  ['接单'],
  ['出发'],
  ['到场', '技术支持'],
  ['离场', '技术支持'],
  ['结束处理', '技术支持'],
];

/**
 * What the engineer can do with a ticket. Some operations wait for the server's checks, and a finished one may lead
 * straight on to the next: 离场 to 结束处理, and that to the service report.
 */
@Component({
  selector: 'ticket-actions',
  template: `
    @for (text of actions; track text) {
      <button
        type="button"
        [attr.aria-busy]="checking"
        [class]="LOOKS[text] || 'next'"
        (click)="doOperHandler(text)"
      >
        {{ text }}
      </button>
    }
  `,
  styleUrl: './ticket-actions.scss',
})
export class TicketActions {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);
  private readonly page = inject(PageActions);
  private readonly wayOut = inject(WayOut);

  readonly ticket = input.required<ZudeTicketDetail>();
  /** Gets the ticket anew; true when it came. */
  readonly reload = input.required<() => Promise<boolean>>();
  /** The engineer wants to see to the parts first. */
  readonly returnParts = output();

  /** An operation waits for its checks, or the next one for the ticket. */
  checking = false;
  /** The ticket before the last operation: nothing more can be done with it. */
  private outdated?: ZudeTicketDetail;
  readonly LOOKS: Record<string, string> = {
    更新: 'update',
    上传: 'upload',
    技术支持: 'support',
    派工单申诉: 'appeal',
  };

  get actions() {
    const { nextOper } = this.ticket();
    const next = STEPS.find(([operation]) => same(OPERATIONS[operation], nextOper));
    if (!next) return ['更新', '上传'];
    const [operation, ...beside] = next;
    return ['更新', '上传', ...beside, '派工单申诉', operation];
  }

  async doOperHandler(text: string) {
    if (this.page.busy || this.checking) return;
    const next = this.ticket() === this.outdated ? this.reload()() : this.begin(text);
    await this.during(next);
  }

  private async during(work: Promise<unknown>) {
    this.checking = true;
    try {
      await work;
    } finally {
      this.checking = false;
    }
  }

  private async begin(text: string) {
    if (text === '技术支持') this.open('ZudeSkillSupportPage', { tktInfo: this.ticket() });
    else if (text === '上传') {
      this.open('ZudeImageUploadPage', { tktInfo: this.ticket(), notupladDisplay: 0 });
    } else if (text === '出发') await this.checkIfGoing();
    else if (text === '离场') await this.checkIfGoing2(text);
    else if (text === '结束处理') await this.checkIfGoing3(text);
    else this.openForm(text as Operation);
  }

  /** Nobody sets out for two customers at once. */
  private async checkIfGoing() {
    if (await this.ask(API_TICKET_CHECKIFGOING)) this.openForm('出发');
  }

  /** Parts that are no longer needed go back before the engineer does. */
  private async checkIfGoing2(operation: Operation) {
    const tktEventNo = this.ticket().eventInfo?.event_no;
    const reply = await this.ask(API_TICKET_CHECKIFGOING2, { tktEventNo });
    if (!reply) return;
    const held = !same(reply.message, false);
    if (held && (await this.page.confirm('你有备件尚未返件,是否返件?'))) {
      this.returnParts.emit();
      // They may have been picked up on another device.
      void this.reload()();
    } else this.openForm(operation);
  }

  private async checkIfGoing3(operation: Operation) {
    const tktid = this.ticket().tktInfo?.zude_tkt_ticket_id;
    const reply = await this.ask(API_TICKET_CHECKIFGOING3, { tktid });
    if (!reply) return;
    if (same(reply.message, false)) await this.checkIfGoing2(operation);
    else this.page.alert('该派工单存在未审核的申诉，不能进行结束处理');
  }

  private async ask(path: string, query = {}) {
    const request = () => this.zude.getCommonUrlInfo<ServerReply>(path, query);
    const told = { as: 'toast', indicator: false } as const;
    const reply = await this.page.send(request, told);
    // A colleague, or the user's other device, may have been faster.
    if (!reply) void this.reload()();
    return reply;
  }

  private openForm(op: Operation) {
    this.open('ZudeOperPage', {
      op,
      zude_tkt_ticket_id: this.ticket().tktInfo?.zude_tkt_ticket_id,
      tktInfo: this.ticket(),
      callback: (done: Operation) => this.myCallbackFunction(done),
    });
  }

  /** Called when the form has gone. The next one must not send back what this one has changed. */
  private async myCallbackFunction(done: Operation) {
    this.outdated = this.ticket();
    if (done !== '结束处理') await this.during(this.goOn(done));
    else if (this.stack.shows(this.wayOut)) {
      void this.stack.follow('ZudeImageUploadPage', { tktInfo: this.ticket(), notupladDisplay: 1 });
    }
  }

  private async goOn(done: Operation) {
    const came = await this.reload()();
    if (came && done === '离场') await this.begin('结束处理');
  }

  /** An answer may come when the user has left the ticket, or opened something else. */
  private open(...[name, inputs]: PageCall) {
    if (this.stack.shows(this.wayOut)) void this.stack.push(name, inputs);
  }
}
