import { TestBed } from '@angular/core/testing';
import { ServerFailure } from '../../auth/transport';
import { ModalPage } from '../../navigation/modal-pages';
import { AppState, Environment } from '../../state';
import { WebviewPage } from './webview';

describe('WebviewPage', () => {
  const environment = AppState.KEY_ENV;
  beforeEach(() => {
    Object.assign(URL, { createObjectURL: () => '', revokeObjectURL: () => {} });
  });
  afterEach(() => {
    AppState.KEY_ENV = environment;
    vi.restoreAllMocks();
  });

  it.each([
    ['照片.JPG', false, true],
    ['合同.PDF', true, false],
    ['合同.docx', false, false],
    [undefined, false, true],
  ])('draws %s: %s, or shows it in a frame: %s', (filename, isPdf, shown) => {
    TestBed.configureTestingModule({ providers: [{ provide: ModalPage, useValue: {} }] });
    const page = TestBed.runInInjectionContext(() => new WebviewPage());
    page.filename = filename;
    expect([page.isPdf, page.shown]).toEqual([isPdf, shown]);
  });

  const file = async () => new Blob();
  const fail = (status: number, words?: string, online?: boolean) => () =>
    Promise.reject(new ServerFailure(status, words, online));
  const plain = 'https://erp.example/7';
  const ways: [Environment, string, () => Promise<Blob>, string, string, string][] = [
    ['dive4', '照片.jpg', file, 'blob:1', 'blob:1', ''],
    ['dive4', '合同.docx', file, 'blob:1', 'blob:1', ''],
    ['Divoriv', '照片.jpg', file, 'blob:1', plain, ''],
    ['weChatApp', '合同.docx', file, plain, plain, ''],
    ['dive4', '照片.jpg', fail(0), plain, plain, ''],
    ['dive4', '合同.docx', fail(0, '', false), '', '', '网络连接失败，请检查网络后重试'],
    ['dive4', '照片.jpg', fail(404, '附件已被删除'), '', '', '附件已被删除'],
    ['dive4', '照片.jpg', fail(500, '<html>'), '', '', '服务器出错，请稍后重试（500）'],
  ];
  it.each(ways)('in %s, %s', async (environment, filename, load, address, copy, refusal) => {
    AppState.KEY_ENV = environment;
    vi.spyOn(URL, 'createObjectURL').mockReturnValue('blob:1');
    vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue();
    TestBed.configureTestingModule({ providers: [{ provide: ModalPage, useValue: {} }] });
    const page = TestBed.runInInjectionContext(() => new WebviewPage());
    Object.assign(page, { filename, load, url: plain });
    await page.open();
    const { address: shown } = page;
    if (!shown.value && !shown.failure) await page.save();
    expect([shown.value ?? '', page.copy ?? '', shown.failure]).toEqual([address, copy, refusal]);
  });

  it.each([
    ['text/html', true],
    // A frame would save it, without its name.
    ['image/heic', false],
    ['image/jpeg', false],
  ])('frames %s in place of a picture: %s', async (type, framed) => {
    TestBed.configureTestingModule({ providers: [{ provide: ModalPage, useValue: {} }] });
    const page = TestBed.runInInjectionContext(() => new WebviewPage());
    Object.assign(page, { filename: '照片.jpg', load: async () => new Blob([], { type }) });
    await page.open();
    expect(!!page.thisUrl).toBe(framed);
  });

  it('knows a text from Windows by its letters', async () => {
    const shown = vi.spyOn(URL, 'createObjectURL').mockReturnValue('blob:1');
    TestBed.configureTestingModule({ providers: [{ provide: ModalPage, useValue: {} }] });
    const page = TestBed.runInInjectionContext(() => new WebviewPage());
    for (const letter of [
      [0xb7, 0xb1],
      [0xe7, 0xb9, 0x81],
    ]) {
      const load = async () => new Blob([Uint8Array.of(...letter)]);
      Object.assign(page, { filename: '说明.txt', load });
      await page.open();
    }
    const types = shown.mock.calls.map(([text]) => (text as Blob).type);
    expect(types).toEqual(['text/plain;charset=gb18030', 'text/plain;charset=utf-8']);
  });
});
