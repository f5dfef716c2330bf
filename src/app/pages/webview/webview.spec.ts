import { TestBed } from '@angular/core/testing';
import { ModalPage } from '../../navigation/modal-pages';
import { WebviewPage } from './webview';

describe('WebviewPage', () => {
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
});
