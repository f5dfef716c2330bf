import { TestBed } from '@angular/core/testing';
import { ModalPage } from '../../navigation/modal-pages';
import { WebviewPage } from './webview';

describe('WebviewPage', () => {
  const files: [string | undefined, boolean, boolean][] = [
    ['照片.JPG', false, true],
    ['合同.pdf', true, true],
    ['合同.pdf', false, false],
    ['合同.docx', true, false],
    [undefined, false, true],
  ];
  it.each(files)('%s, with a browser that shows PDF: %s', (filename, pdfViewerEnabled, shown) => {
    vi.stubGlobal('navigator', { pdfViewerEnabled });
    TestBed.configureTestingModule({ providers: [{ provide: ModalPage, useValue: {} }] });
    const page = TestBed.runInInjectionContext(() => new WebviewPage());
    page.filename = filename;
    expect(page.shown).toBe(shown);
    vi.unstubAllGlobals();
  });
});
