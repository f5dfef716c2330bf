import { TestBed } from '@angular/core/testing';
import { Transport } from './transport';

afterEach(() => vi.unstubAllGlobals());

const unreadable = { status: 200, message: '服务器返回异常，请稍后重试' };

/** What a server sent, and what its caller gets. */
const REPLIES: [name: string, status: number, text: string, outcome: object][] = [
  ['an empty list', 200, '[]', { body: [] }],
  ['a refusal, which its caller judges', 200, '{"result":0}', { body: { result: 0 } }],
  ['nothing at all: no reply', 200, '', unreadable],
  ['no content: no reply', 204, '', { ...unreadable, status: 204 }],
  ['a page of another server', 200, '<html>', unreadable],
  ['a failure with its reason', 500, '{"message":"繁忙"}', { status: 500, message: '繁忙' }],
  ['a bare 401, which asks for no sign-on', 401, '', { status: 401, body: null }],
];

it.each(REPLIES)('%s', async (_name, status, text, outcome) => {
  const answer = { ok: status < 300, status, text: async () => text, headers: new Headers() };
  vi.stubGlobal('fetch', async () => answer);
  const sent = TestBed.inject(Transport).send({ method: 'GET', url: 'https://erp.example/list' });
  expect(await sent.catch((failure: unknown) => failure)).toMatchObject(outcome);
});
