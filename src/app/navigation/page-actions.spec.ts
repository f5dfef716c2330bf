import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ServerFailure } from '../auth/transport';
import type { ServerReply } from '../models/server-reply';
import { Events } from './events';
import type { AlertChoices, AlertText } from './messages';
import { Messages, readable } from './messages';
import { PageActions, Sending, Typed } from './page-actions';

type Outcome = ServerReply | Error;

/** A page whose user sees alerts and toasts in `told`, and answers a dialog with `confirm`. */
function open() {
  const told: string[] = [];
  const asked: string[] = [];
  const dialog = Object.assign(document.createElement('div'), { dismiss: () => close() });
  let close: (end?: { data: { values: Typed } }) => void = () => undefined;
  let confirm: (typed: Typed) => Promise<unknown> = async () => undefined;
  const messages = {
    during: (work: Promise<unknown>) => work,
    toast: (text: string) => told.push(`toast ${text}`),
    alert: async ({ title }: AlertText, { buttons }: AlertChoices = {}) => {
      if (!buttons) return told.push(`alert ${title}`);
      asked.push(title!);
      const closed = new Promise(
        (resolve) => (close = (end = { data: { values: {} } }) => resolve(end)),
      );
      const { handler } = buttons[1] as { handler: (typed: Typed) => Promise<boolean> };
      confirm = async (typed) => {
        if (await handler(typed)) close({ data: { values: typed } });
      };
      return Object.assign(dialog, { onDidDismiss: () => closed });
    },
  };
  TestBed.configureTestingModule({
    providers: [PageActions, { provide: Messages, useValue: messages }],
  });
  const actions = TestBed.inject(PageActions);
  return { actions, told, asked, confirm: (typed: Typed) => confirm(typed) };
}

function request(outcome: Outcome) {
  return async () => {
    if (outcome instanceof Error) throw outcome;
    return outcome;
  };
}

beforeEach(() => localStorage.clear());

describe('a request of a page', () => {
  const done: Sending<ServerReply> = { done: '保存成功' };
  const toasts: Sending<ServerReply> = { failed: '保存失败', as: { failed: 'toast' } };

  it.each<[string, Outcome, Sending<ServerReply>, string]>([
    ['done', { result: '1' }, done, 'alert 保存成功'],
    ['refused with a reason', { result: 0, message: '已月结' }, done, 'alert 已月结'],
    ['refused without one', { result: 0 }, { as: 'toast' }, 'toast 操作失败'],
    [
      'answered by nothing',
      null as unknown as ServerReply,
      { judge: ({ result }) => !!result },
      'alert 操作失败',
    ],
    ['failed', new Error('网络异常'), toasts, 'toast 保存失败'],
    ['failed', new Error('网络异常'), done, 'alert 出现错误，请重试'],
    ['failed in its own words', new Error('网络异常'), { failed: readable }, 'alert 网络异常'],
    [
      'judged otherwise',
      { result: 2 },
      { ...done, judge: ({ result }) => !!result },
      'alert 保存成功',
    ],
  ])('%s', async (_case, outcome, sending, shown) => {
    const { actions, told } = open();
    const succeeded = shown === 'alert 保存成功';
    expect(!!(await actions.send(request(outcome), sending))).toBe(succeeded);
    expect(told).toEqual([shown]);

    // The user left while it ran, and hears of it; what was only asked is nothing to them any more.
    const late = actions.send(request(outcome), sending);
    actions.ngOnDestroy();
    await late;
    expect(told).toEqual([shown, shown]);
    await actions.once(request(new Error('网络异常')), (why) => actions.toast(why));
    // The next user has not sent it.
    const former = actions.send(request(outcome), sending);
    TestBed.inject(Events).publish('user:logout');
    await former;
    expect(told).toEqual([shown, shown]);
  });

  it.each([
    ['after no answer, is asked about', new ServerFailure(0), true, 1],
    ['after a proxy gave up, is asked about', new ServerFailure(504), true, 1],
    ['after an empty answer, is asked about', new ServerFailure(200), true, 1],
    ['after a failure of the server, is simply sent', new ServerFailure(500), true, 2],
    ['after words, is simply sent', new ServerFailure(503, { message: '维护中' }), true, 2],
    ['without a network, is simply sent', new ServerFailure(0, undefined, false), true, 2],
    ['that makes nothing new, is simply sent', new ServerFailure(0), false, 2],
    ['once its user has looked, is simply sent', new ServerFailure(0), true, 2, 'event 7'],
  ])('another try %s', async (_case, failure, makes, times, seen = '') => {
    const { actions, asked } = open();
    let sent = 0;
    const request = () => {
      sent++;
      return Promise.reject(failure);
    };
    const send = () => actions.send(request, { creates: makes && 'event 7' });
    await send();
    actions.found(seen);
    // From another page.
    const next = TestBed.runInInjectionContext(() => new PageActions());
    void next.send(request, { creates: makes && 'event 7' });
    await new Promise((resolve) => setTimeout(resolve));
    expect([sent, asked.length]).toEqual([times, 2 - times]);
  });

  it('is asked about also when the app was started anew, and no more once its user means it', async () => {
    const lose = () => Promise.reject(new ServerFailure(0));
    await open().actions.send(lose, { creates: 'event 7' });
    TestBed.resetTestingModule();
    const { actions, asked, confirm } = open();
    await vi.waitFor(() => expect(localStorage).toHaveLength(1));
    await new Promise((resolve) => setTimeout(resolve));
    const refuse = async () => ({ result: 0 });
    const again = actions.send(refuse, { creates: 'event 7' });
    await new Promise((resolve) => setTimeout(resolve));
    await confirm({});
    await again;
    await actions.send(refuse, { creates: 'event 7' });
    expect(asked).toHaveLength(1);
  });

  it('runs alone', async () => {
    const { actions } = open();
    let sent = 0;
    const send = () => actions.send(async () => ({ result: ++sent }));
    expect(await Promise.all([send(), send()])).toEqual([{ result: 1 }, undefined]);
    expect(actions.busy).toBe(false);
  });

  it('about one row lets the others go ahead', async () => {
    const { actions } = open();
    const rows = [{}, {}];
    const send = (row: object) => actions.send(async () => ({ result: 1 }), { row });
    const sent = [rows[0], rows[1], rows[0]].map(send);
    expect(rows.map((row) => actions.isBusyWith(row))).toEqual([true, true]);
    expect(await Promise.all(sent)).toEqual([{ result: 1 }, { result: 1 }, undefined]);
  });
});

it('a dialog stays open until the server accepts what was typed', async () => {
  const { actions, confirm } = open();
  const input = { name: 'code' };
  const asked: string[] = [];
  const typed = actions.prompt('验证码', [input], async ({ code }) => {
    asked.push(code);
    if (code === 'lost') throw new Error('网络异常');
    return code === 'right' ? undefined : '验证码不正确';
  });
  await Promise.resolve();
  for (const code of ['wrong', 'lost']) await confirm({ code });
  await Promise.all([confirm({ code: 'right' }), confirm({ code: 'right' })]);
  expect(await typed).toEqual({ code: 'right' });
  expect(asked).toEqual(['wrong', 'lost', 'right']);
  expect(input).toEqual({ name: 'code', value: 'right' });
});

it('a question that comes with a reply waits for the one that is being answered', async () => {
  const { actions, confirm, asked } = open();
  const typed = actions.prompt('设置备注', [{ name: 'des' }]);
  const late = actions.confirmLater('确定提交当前出库单?');
  await new Promise((resolve) => setTimeout(resolve));
  expect(asked).toEqual(['设置备注']);
  await confirm({ des: '加急' });
  expect(await typed).toEqual({ des: '加急' });
  await new Promise((resolve) => setTimeout(resolve));
  expect(asked).toEqual(['设置备注', '确定提交当前出库单?']);
  await confirm({});
  expect(await late).toBe(true);
});

it.each([
  ['请填写开户行账号!', '开户行账号:'],
  ['请填写银行!', '开户行', '开户行'],
  ['请填写开户行!', '开户行'],
  ['请增加报销明细信息!', undefined],
])('%s leads to the row of that name', (complaint, shown, caption?: string) => {
  const page = document.createElement('div');
  page.innerHTML = ['', '开户行', '开户行账号:']
    .map((name) => `<flow-row><span class="label">${name}</span></flow-row>`)
    .join('');
  let sight: string | null | undefined;
  for (const caption of page.querySelectorAll('span'))
    caption.scrollIntoView = () => (sight = caption.textContent);
  TestBed.configureTestingModule({
    providers: [{ provide: ElementRef, useValue: new ElementRef(page) }],
  });
  open().actions.check({ given: '' }, [['given', complaint, '', caption]]);
  expect(sight).toBe(shown);
});
