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
  vi.stubGlobal('fetch', async () => new Response(text || null, { status }));
  const sent = TestBed.inject(Transport).send({ method: 'GET', url: 'https://erp.example/list' });
  expect(await sent.catch((failure: unknown) => failure)).toMatchObject(outcome);
});

it.each([
  ['text/html;charset=GBK', [0xb7, 0xb1, 0xc3, 0xa6]],
  ['application/json;charset=GBK', [0xe7, 0xb9, 0x81, 0xe5, 0xbf, 0x99]],
  ['application/json', [0xe7, 0xb9, 0x81, 0xe5, 0xbf, 0x99]],
  ['text/html;charset=ISO-8859-1', [0xe7, 0xb9, 0x81, 0xe5, 0xbf, 0x99]],
  ['application/json;charset=none', [0xe7, 0xb9, 0x81, 0xe5, 0xbf, 0x99]],
])('reads %s', async (type, text) => {
  const headers = { 'Content-Type': type };
  vi.stubGlobal('fetch', async () => new Response(Uint8Array.of(34, ...text, 34), { headers }));
  const sent = TestBed.inject(Transport).send({ method: 'GET', url: 'https://erp.example/list' });
  expect((await sent).body).toBe('繁忙');
});

it('reads UTF-8 without a Chinese letter under the name of another charset', async () => {
  const headers = { 'Content-Type': 'application/json;charset=ISO-8859-1' };
  vi.stubGlobal('fetch', async () => new Response('"±5 ℃"', { headers }));
  const sent = TestBed.inject(Transport).send({ method: 'GET', url: 'https://erp.example/list' });
  expect((await sent).body).toBe('±5 ℃');
});

it('reads a short text in GBK that could be UTF-8', async () => {
  const headers = { 'Content-Type': 'text/plain;charset=GBK' };
  const busy = Uint8Array.of(34, 0xcf, 0xb5, 0xcd, 0xb3, 0xc3, 0xa6, 34);
  vi.stubGlobal('fetch', async () => new Response(busy, { headers }));
  const sent = TestBed.inject(Transport).send({ method: 'GET', url: 'https://erp.example/list' });
  expect((await sent).body).toBe('系统忙');
});

it('takes no refusal for a file', async () => {
  const url = 'https://erp.example/file';
  vi.stubGlobal('fetch', async () => new Response('{"result":0,"message":"无权查看"}'));
  const sent = TestBed.inject(Transport).send({ method: 'GET', url, file: true });
  await expect(sent).rejects.toThrow('无权查看');
});

const JSON_ALONE = { headers: { Accept: 'application/json' } };
it.each([
  ['a request that names no type', {}, 'application/json, text/plain, */*'],
  ['a request for JSON', JSON_ALONE, 'application/json'],
  ['an upload', { ...JSON_ALONE, body: new FormData() }, 'application/json, text/plain, */*'],
  ['a download', { ...JSON_ALONE, file: true }, 'application/json, text/plain, */*'],
])('tells what %s accepts', async (_name, more, accepted) => {
  const load = vi.fn(async (_url: string, _request: RequestInit) => new Response('{}'));
  vi.stubGlobal('fetch', load);
  await TestBed.inject(Transport).send({ method: 'POST', url: 'https://erp.example/', ...more });
  expect(load.mock.calls[0][1].headers).toMatchObject({ Accept: accepted });
});
