import { TestBed } from '@angular/core/testing';
import { ModalPage } from '../../navigation/modal-pages';
import { WebviewPage } from './webview';

describe('WebviewPage', () => {
  const files: [string | undefined, boolean, boolean, boolean][] = [
    ['照片.JPG', false, false, true],
    ['合同.pdf', true, true, true],
    ['合同.PDF', false, true, false],
    ['合同.docx', true, false, false],
    [undefined, false, false, true],
  ];
  it.each(files)(
    '%s, with a browser that shows PDF: %s',
    (filename, pdfViewerEnabled, isPdf, shown) => {
      vi.stubGlobal('navigator', { pdfViewerEnabled });
      TestBed.configureTestingModule({ providers: [{ provide: ModalPage, useValue: {} }] });
      const page = TestBed.runInInjectionContext(() => new WebviewPage());
      page.filename = filename;
      expect([page.isPdf, page.shown]).toEqual([isPdf, shown]);
      vi.unstubAllGlobals();
    },
  );
});
