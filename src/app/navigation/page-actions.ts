import { ElementRef, Injectable, Injector, OnDestroy, inject } from '@angular/core';
import type { AlertButton, AlertInput } from '@ionic/angular';
import { Check, firstComplaint } from '../models/checks';
import { FieldRight } from '../models/flow';
import { ServerReply, ok } from '../models/server-reply';
import { isNumber, typedNumber } from '../models/typed';
import { Events } from './events';
import { bringIntoSight, showRowNamedIn } from './into-sight';
import { AlertText, Messages, readable } from './messages';
import { ModalPages } from './modal-pages';
import { PageCall, PageName } from './page-registry';
import { PageStack } from './page-stack';
import { SecondTaps } from './second-taps';
import { Unanswered } from './unanswered';
import { WayOut } from './way-out';

/** Said when a request was not answered. What the user has typed is still there. */
export const TRY_AGAIN = '出现错误，请重试';

const SEND_AGAIN = {
  title: '上次操作没有收到服务器响应，可能已经成功',
  message: '请先查看是否已有记录，以免重复。仍要继续吗？',
};

/** The server may have done it all the same: the failure knows. */
const isUnanswered = (failure: unknown) =>
  !!(failure as { unanswered?: boolean } | undefined)?.unanswered;

/** An alert waits for a tap, a toast goes by itself. */
type Manner = 'alert' | 'toast';

export interface Sending<Reply> {
  /** Told when the server has done it; nothing is said without it. */
  done?: string | ((reply: Reply) => string);
  /** In place of the reply's own `message`. */
  refused?: string | ((reply: Reply) => string);
  /** In place of `TRY_AGAIN`; `readable` gives the failure's own text. An empty one keeps it from the user. */
  failed?: string | ((failure: unknown) => string);
  /** Stands over what is said of a refusal or a failure. */
  title?: string;
  /**
   * It makes something new: what, and what for. An answer that got lost may hide a success: whoever sends the same
   * again, from whatever page, is asked first, or there are two in the end. `creates: \`shipment ${slipId}\``
   */
  creates?: string | false;
  /** The page that shows whether it is there. It lies over this one until its user has looked. */
  shownBy?: PageCall;
  /** `as: 'toast'` for all three, `as: { failed: 'toast' }` for one. Alerts, if not named. */
  as?: Manner | Partial<Record<'done' | 'refused' | 'failed', Manner>>;
  /** For servers that count other results as success, too. */
  judge?: (reply: Reply) => boolean;
  /** What the indicator says; false where the page shows itself that it is `busy`. */
  indicator?: string | false;
  /**
   * The record that the request is about, where the others of the page need not wait for it. A list that may come anew
   * meanwhile has other records then: it gives what stays the same.
   */
  row?: object | string;
}

/** An `Answer` of the page. */
interface Asked<Value> {
  value?: Value;
  failure: string;
  ready(): Promise<boolean>;
}

export type Typed = Record<string, string>;

/** What a page asks, tells and has done once. One instance a page, which ends with it: `providers: [PageActions]`. */
@Injectable()
export class PageActions implements OnDestroy {
  protected readonly messages = inject(Messages);
  private readonly events = inject(Events);
  private readonly injector = inject(Injector);
  private readonly page = inject<ElementRef<Element>>(ElementRef, { optional: true })
    ?.nativeElement;
  private readonly secondTaps = inject(SecondTaps);
  /** A modal page has none: it closes itself. */
  protected readonly stack = inject(PageStack, { optional: true });
  private readonly wayOut = inject(WayOut, { optional: true }) ?? undefined;
  private asking?: Promise<void>;
  private dialog?: HTMLIonAlertElement;
  /** How long the page's toasts stay, where not as long as others. */
  toastTime?: number;
  /** What the requests are about that are on their way: the page itself, or single rows. */
  protected readonly running = new Set<object | string>();
  protected closed = false;
  private readonly unanswered = inject(Unanswered);

  /** A question goes with its page, which a notification may take from under it. */
  ngOnDestroy() {
    this.closed = true;
    void this.dialog?.dismiss();
  }

  /** A request of the page is on its way. */
  get busy() {
    return this.running.size > 0;
  }

  /** One that is about this row. */
  isBusyWith(row: object | string) {
    return this.running.has(row);
  }

  /**
   * Has the server do something: one request of the page at a time, so that a second tap does nothing. Gives
   * the reply when it is done, and nothing otherwise. What comes of it is told as long as the sign-in lasts, also
   * when the page has gone.
   * `if (await this.actions.send(() => this.erp.postCommonUrlInfo(path, body), { done: '保存成功' })) …`
   */
  async send<Reply extends ServerReply>(
    request: () => Promise<Reply | null>,
    {
      done = '',
      refused,
      failed = TRY_AGAIN,
      title,
      creates = '',
      shownBy,
      as = {},
      judge = ok,
      indicator = '',
      row,
    }: Sending<Reply> = {},
  ) {
    if (creates && this.unanswered.has(creates)) {
      if (!(await this.maySendAgain(creates))) return undefined;
      this.unanswered.forget(creates);
    }
    let signedIn = true;
    const unsubscribe = this.events.subscribe('user:logout', () => (signedIn = false));
    const tell = (outcome: 'done' | 'refused' | 'failed', text: string) => {
      if (this.closed && !signedIn) return;
      const manner = (typeof as === 'string' ? as : as[outcome]) ?? 'alert';
      if (title && text && outcome !== 'done') this.tell(title, manner, text);
      else this.tell(text, manner);
    };
    const fail = (failure: unknown) => {
      if (creates && signedIn && isUnanswered(failure)) this.unanswered.add(creates, shownBy);
      tell('failed', typeof failed === 'function' ? failed(failure) : failed);
    };
    const answer = await this.run(request, fail, indicator, row);
    unsubscribe();
    // What a former user has done is nothing to the next one.
    if (answer === undefined || (this.closed && !signedIn)) return undefined;
    // A server with nothing to say may answer null.
    const reply = answer ?? ({} as Reply);
    if (judge(reply)) {
      tell('done', typeof done === 'function' ? done(reply) : done);
      return reply;
    }
    const text = typeof refused === 'function' ? refused(reply) : refused;
    tell('refused', text ?? (reply.message || '操作失败'));
    return undefined;
  }

  /** The user looks at what was made, or at another of its kind: whoever makes a new one now means it. */
  found(created: string) {
    this.unanswered.forget(created);
  }

  private async maySendAgain(created: string) {
    const shownBy = this.unanswered.shownBy(created);
    let looks = false;
    const look = { text: '查看', handler: () => void (looks = true) };
    const agreed = await this.ask(SEND_AGAIN, [], undefined, '确认', '', shownBy ? [look] : []);
    if (!looks) return !!agreed;
    if (await this.injector.get(ModalPages).look(...shownBy!)) this.found(created);
    return false;
  }

  /** The same for a reply that the page judges itself, or that only answers a question. A page that is gone is silent. */
  once<Reply>(
    request: () => Promise<Reply>,
    failed: (why: string) => void,
    indicator: string | false = '',
    row?: object | string,
  ) {
    const fail = (failure: unknown) => {
      if (!this.closed) failed(readable(failure));
    };
    return this.run(request, fail, indicator, row);
  }

  /** What the page has asked for, now that a tap needs it: waited for, asked again, and told when it won't come. */
  async need<Value>(answer: Asked<Value>) {
    if (answer.value === undefined) {
      await this.once(() => answer.ready(), this.toast.bind(this));
      this.toast(answer.failure);
    }
    return answer.value;
  }

  private async run<Reply>(
    request: () => Promise<Reply>,
    failed: (failure: unknown) => void,
    indicator: string | false,
    row: object | string = this,
  ) {
    if (this.running.has(row)) return undefined;
    this.running.add(row);
    try {
      const reply = request();
      return await (indicator === false ? reply : this.messages.during(reply, indicator, false));
    } catch (failure) {
      console.warn('request', readable(failure));
      failed(failure);
      return undefined;
    } finally {
      this.running.delete(row);
      // A hurried second tap would do it once more.
      this.secondTaps.screenChanges();
    }
  }

  async confirm(title: string, message?: string, yes?: string) {
    return !!(await this.ask({ title, message }, [], undefined, yes));
  }

  /** The same for a question that comes with a reply: the user may still be answering another one. */
  async confirmLater(title: string) {
    while (this.asking) await this.asking;
    return this.confirm(title);
  }

  /** A question that nobody may miss: it comes wherever its user is by then. */
  async confirmAnywhere(title: string) {
    while (this.asking) await this.asking;
    return this.messages.agree(title);
  }

  /**
   * Has the user type something, and gives it by the inputs' names, or nothing when the user cancelled.
   * As long as `check` has a complaint, the dialog stays open and shows it. The inputs hold what was typed,
   * however the dialog was left: with the same ones, it is there at the next time.
   * Radio buttons share a name, under which the chosen value comes.
   * A colour fills the button that confirms.
   * `this.actions.prompt('动态密码', [{ name: 'password', type: 'password' }], ({ password }) => this.refusal(password))`
   */
  prompt(
    text: string | AlertText,
    inputs: AlertInput[],
    check?: (typed: Typed) => string | undefined | Promise<string | undefined>,
    yes?: string,
    colour?: string,
  ) {
    return this.ask(typeof text === 'string' ? { title: text } : text, inputs, check, yes, colour);
  }

  /** Has the user choose one of several, and gives its value. Without a choice the dialog stays open and says `missing`. */
  async pick(title: string, options: { value: number | string; name: string }[], missing: string) {
    const radio = options.map(({ value, name: label }): AlertInput => {
      return { type: 'radio', name: 'chosen', label, value: String(value) };
    });
    const typed = await this.prompt(
      { title },
      radio,
      ({ chosen }) => (chosen ? '' : missing),
      '确定',
    );
    return typed?.['chosen'];
  }

  /**
   * True when the record has what the rows ask for; otherwise the first of them is told.
   * `if (!this.actions.check(this.form, [['pay', '请填写付款金额!']])) return;`
   */
  check<Fields extends object>(
    record: Fields,
    rows: Check<Fields>[],
    right?: (column: string) => FieldRight,
  ) {
    const complaint = firstComplaint(record, rows, right);
    if (!complaint) return true;
    this.alert(complaint.message);
    showRowNamedIn(complaint.caption, this.page);
    return false;
  }

  /** The same for pages that say in passing what is missing. */
  complain(message: string) {
    this.toast(message);
    showRowNamedIn(message, this.page);
  }

  /** Shows a part of this page: `leadTo('flow-row.error')`. */
  leadTo(part: string, block?: ScrollLogicalPosition) {
    bringIntoSight(this.page?.querySelector(part), block);
  }

  alert(title: string, subTitle = '') {
    if (!this.closed) this.tell(title, 'alert', subTitle);
  }

  toast(text: string) {
    if (!this.closed) this.tell(text, 'toast');
  }

  /** The page is the uppermost one, and nobody has left it. */
  get shown() {
    return !!this.stack?.shows(this.wayOut);
  }

  /** Back from the page once its work is done. Nothing happens when the user, or a notification, was faster. */
  async leave() {
    if (this.shown) await this.stack?.pop();
  }

  /** The same, back to the lowest page of that name. */
  async leaveTo(name: PageName) {
    if (this.shown) await this.stack?.popTo(name);
  }

  private tell(title: string, manner: Manner, subTitle = '') {
    if (!title && !subTitle) return;
    if (manner === 'toast') void this.messages.toast(`${title} ${subTitle}`.trim(), this.toastTime);
    else void this.messages.alert({ title, subTitle });
  }

  /** A second tap does not ask twice, and a page that is gone asks nothing. */
  private async ask(
    text: AlertText,
    inputs: AlertInput[],
    check: (typed: Typed) => string | undefined | Promise<string | undefined> = () => undefined,
    yes = '确认',
    colour?: string,
    more: AlertButton[] = [],
  ) {
    if (this.asking || this.closed) return undefined;
    let answered = () => undefined as void;
    this.asking = new Promise<void>((resolve) => (answered = resolve));
    let answer: Typed | undefined;
    let checking = false;
    const confirm = async (given: Typed | string | undefined) => {
      if (checking) return false;
      checking = true;
      // Radio buttons give the chosen value alone.
      const [{ type = '', name = '' } = {}] = inputs;
      const chosen = type === 'radio' ? { [name]: given ? String(given) : '' } : given;
      const typed = { ...(chosen as Typed) };
      const complaint = readNumbers(typed, inputs) || (await this.complaint(check, typed));
      checking = false;
      if (!complaint) answer = typed;
      else if (this.dialog) {
        // In the dialog itself: a toast would lie over the field.
        this.dialog.classList.add('refused');
        this.dialog.querySelector('.alert-message')?.setAttribute('role', 'alert');
        this.dialog.message = complaint;
      }
      return !complaint;
    };
    const buttons = [
      { text: '取消', role: 'cancel' },
      ...more,
      {
        text: yes,
        handler: confirm,
        ...(colour && { cssClass: 'filled', htmlAttributes: { style: { background: colour } } }),
      },
    ];
    try {
      // A tap beside the dialog must not lose what was typed.
      const closable = !inputs.length;
      const fields = inputs.map((each) => (each.type === 'number' ? { ...each, ...NUMBER } : each));
      this.dialog = await this.messages.alert(text, { inputs: fields, buttons, closable });
      if (inputs[0]?.type === 'password') confirmByEnter(this.dialog);
      if (this.closed) void this.dialog.dismiss();
      const { data } = await this.dialog.onDidDismiss<{ values?: Typed }>();
      for (const input of inputs) input.value = data?.values?.[input.name ?? ''] ?? input.value;
      return answer;
    } finally {
      this.dialog = undefined;
      this.asking = undefined;
      // Whoever has asked may have to ask on.
      setTimeout(answered);
    }
  }

  private async complaint(check: NonNullable<Parameters<PageActions['prompt']>[2]>, typed: Typed) {
    const found = check(typed);
    if (!(found instanceof Promise)) return found;
    try {
      return await this.messages.during(found);
    } catch (failure) {
      return readable(failure);
    }
  }
}

/** A browser's own number field drops what it can't read, and changes with the mouse wheel. */
const NUMBER = { type: 'text', attributes: { inputmode: 'decimal' } } as const;

/** As the servers write them. Gives what is wrong with one. */
function readNumbers(typed: Typed, inputs: AlertInput[]) {
  const numbers = inputs.filter(({ type }) => type === 'number');
  for (const { name = '' } of numbers) typed[name] = typedNumber(String(typed[name] ?? ''));
  const misread = numbers.find(({ name = '' }) => typed[name] && !isNumber(typed[name]));
  return misread && `${misread.placeholder}只能填写数字`;
}

/** As in any other form that takes a password. */
function confirmByEnter(dialog: HTMLIonAlertElement) {
  dialog.addEventListener('keydown', ({ key, target }) => {
    const typing = key === 'Enter' && target instanceof HTMLInputElement;
    if (typing) dialog.querySelector<HTMLElement>('.alert-button:last-child')?.click();
  });
}
