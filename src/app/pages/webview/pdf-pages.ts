import {
  Component,
  ElementRef,
  NgZone,
  OnDestroy,
  OnInit,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { PDFDocumentLoadingTask, PDFDocumentProxy } from 'pdfjs-dist';
import { late } from '../../navigation/late';
import { PdfSheet } from './pdf-sheet';

/** What draws the files stands beside the app's own code and comes with the first PDF. */
const VIEWER = new URL('pdf/', document.baseURI).href;

const LARGEST = 5;

/** All pages of a PDF file, one below the other. Two fingers make them larger. */
@Component({
  selector: 'pdf-pages',
  imports: [IonSpinner, PdfSheet],
  template: `
    @for (number of numbers(); track number) {
      <pdf-sheet
        role="img"
        [attr.aria-label]="'第' + number + '页，共' + numbers().length + '页'"
        [file]="file"
        [number]="number"
        [ratio]="ratio"
        (failed)="failed.emit('')"
      />
    } @empty {
      <ion-spinner class="waiting" />
    }
  `,
  styles: `
    :host {
      display: block;
      height: 100%;
      overflow: auto;
      /* Larger pages keep their place by themselves. */
      overflow-anchor: none;
      touch-action: pan-x pan-y;
    }
  `,
})
export class PdfPages implements OnInit, OnDestroy {
  readonly url = input.required<string>();
  /** What its user can do about it, where that is known. */
  readonly failed = output<string>();

  readonly numbers = signal<number[]>([]);
  file!: PDFDocumentProxy;
  /** Of the first page: the others have it, too, until they are drawn. */
  ratio = 1;

  private readonly pages = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly zone = inject(NgZone);
  private coming?: PDFDocumentLoadingTask;
  private worker?: Worker;
  private left = false;
  private zoom = 1;
  private fingers?: { x: number; y: number; apart: number };

  ngOnInit() {
    this.zone.runOutsideAngular(() => {
      for (const type of ['touchstart', 'touchmove', 'touchend'] as const) {
        this.pages.addEventListener(type, (event) => this.pinch(event), { passive: false });
      }
      void this.open();
    });
  }

  ngOnDestroy() {
    this.left = true;
    const end = () => this.worker?.terminate();
    void this.coming?.destroy().then(end, end);
  }

  private async open() {
    try {
      const code = `${VIEWER}viewer.js`;
      const load = (): Promise<typeof import('pdfjs-dist')> => import(/* @vite-ignore */ code);
      const viewer = await late(load, code);
      if (this.left) return;
      // The viewer's own way to start it gives up for good after one failure.
      const worker = new Worker(`${VIEWER}worker-${viewer.version}.js`, { type: 'module' });
      this.worker = worker;
      viewer.GlobalWorkerOptions.workerPort = worker;
      const lost = new Promise<never>((_, reject) => (worker.onerror = reject));
      this.coming = viewer.getDocument({
        url: this.url(),
        cMapUrl: `${VIEWER}cmaps/`,
        standardFontDataUrl: `${VIEWER}standard_fonts/`,
        wasmUrl: `${VIEWER}wasm/`,
        verbosity: viewer.VerbosityLevel.ERRORS,
      });
      this.file = await Promise.race([this.coming.promise, lost]);
      const { width, height } = (await this.file.getPage(1)).getViewport({ scale: 1 });
      this.ratio = width / height;
      this.numbers.set(Array.from({ length: this.file.numPages }, (_, index) => index + 1));
    } catch (failure) {
      if (this.left) return;
      console.warn(failure);
      const locked = (failure as Error).name === 'PasswordException';
      this.failed.emit(locked ? '附件有密码，请下载后打开' : '');
    }
  }

  /** What lies between the fingers stays there. The browser would make the whole app larger, or nothing. */
  private pinch(event: TouchEvent) {
    const [one, two] = event.touches;
    if (!two) {
      this.fingers = undefined;
      return;
    }
    event.preventDefault();
    const { left, top } = this.pages.getBoundingClientRect();
    const now = {
      x: (one.clientX + two.clientX) / 2 - left,
      y: (one.clientY + two.clientY) / 2 - top,
      apart: Math.hypot(one.clientX - two.clientX, one.clientY - two.clientY),
    };
    const before = this.fingers ?? now;
    this.fingers = now;
    const zoom = Math.min(LARGEST, Math.max(1, (this.zoom * now.apart) / before.apart));
    const { scrollLeft, scrollTop } = this.pages;
    this.pages.style.setProperty('--zoom', `${zoom}`);
    this.pages.scrollTo(
      ((scrollLeft + before.x) * zoom) / this.zoom - now.x,
      ((scrollTop + before.y) * zoom) / this.zoom - now.y,
    );
    this.zoom = zoom;
  }
}
