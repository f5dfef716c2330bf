import {
  Component,
  ElementRef,
  OnDestroy,
  OnInit,
  ViewEncapsulation,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { PDFDocumentProxy, PDFPageProxy, RenderTask } from 'pdfjs-dist';

/** An iPhone allows a picture twice as many, and all of them together a hundred million. */
const MOST_PIXELS = 8_000_000;

/** One page of a PDF file, drawn only while it is near the screen: a long file would fill the phone's memory. */
@Component({
  selector: 'pdf-sheet',
  imports: [IonSpinner],
  template: '@if (waiting()) {<ion-spinner />}',
  styles: `
    pdf-sheet {
      position: relative;
      display: grid;
      place-items: center;
      width: calc(100% * var(--zoom, 1));
      margin-bottom: calc(8px * var(--zoom, 1));
      background: #fff;
    }

    pdf-sheet canvas {
      position: absolute;
      inset: 0;
      width: 100%;
      height: 100%;
    }
  `,
  // A picture replaces the one before it when it is complete, so no template holds it.
  encapsulation: ViewEncapsulation.None,
  host: { '[style.aspect-ratio]': 'own() ?? ratio()' },
})
export class PdfSheet implements OnDestroy, OnInit {
  readonly file = input.required<PDFDocumentProxy>();
  readonly number = input.required<number>();
  /** Width by height, until its own are known. */
  readonly ratio = input.required<number>();
  readonly failed = output();

  readonly own = signal<number | undefined>(undefined);
  readonly waiting = signal(false);

  private readonly sheet = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private place?: IntersectionObserver;
  /** Once the fingers rest, another size gets a sharp picture of its own. */
  private readonly size = new ResizeObserver(() => {
    clearTimeout(this.resting);
    this.resting = setTimeout(() => void this.draw(), this.picture ? 200 : 0);
  });
  private resting?: ReturnType<typeof setTimeout>;
  private page?: PDFPageProxy;
  private drawing?: RenderTask;
  private picture?: HTMLCanvasElement;
  /** Of several drawings, the last one counts. */
  private turn = 0;

  /** Its place among the others is known only now. */
  ngOnInit() {
    this.place = new IntersectionObserver(
      (changes) => (changes.at(-1)!.isIntersecting ? this.near() : this.far()),
      { root: this.sheet.parentElement, rootMargin: '100%' },
    );
    this.place.observe(this.sheet);
  }

  ngOnDestroy() {
    this.place?.disconnect();
    this.far();
  }

  private near() {
    this.waiting.set(!this.picture);
    this.size.observe(this.sheet);
  }

  private far() {
    this.size.disconnect();
    clearTimeout(this.resting);
    this.stop();
    this.show();
    this.page?.cleanup();
  }

  private stop() {
    this.drawing?.cancel();
    return ++this.turn;
  }

  private async draw() {
    const turn = this.stop();
    const canvas = document.createElement('canvas');
    try {
      this.page ??= await this.file().getPage(this.number());
      if (turn !== this.turn) return;
      const { width, height } = this.page.getViewport({ scale: 1 });
      this.own.set(width / height);
      const sharp = (this.sheet.clientWidth * devicePixelRatio) / width;
      const scale = Math.min(sharp, Math.sqrt(MOST_PIXELS / (width * height)));
      const viewport = this.page.getViewport({ scale });
      canvas.width = viewport.width;
      canvas.height = viewport.height;
      this.drawing = this.page.render({ canvas, viewport });
      await this.drawing.promise;
      if (turn === this.turn) this.show(canvas);
    } catch (failure) {
      if (turn !== this.turn) return;
      console.warn(failure);
      this.failed.emit();
    } finally {
      if (canvas !== this.picture) free(canvas);
    }
  }

  private show(picture?: HTMLCanvasElement) {
    if (picture) this.sheet.append(picture);
    this.picture?.remove();
    if (this.picture) free(this.picture);
    this.picture = picture;
    this.waiting.set(false);
  }
}

/** A phone takes its time to free a picture that is only given up. */
function free(canvas: HTMLCanvasElement) {
  canvas.width = 0;
}
