import { Component, ElementRef, inject, input, output, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';

/**
 * A picture as wide as the page. A tap shows it in full size, each of its pixels on one of the screen's, and back:
 * the app's pages can't be zoomed. What is small gets larger, too.
 */
@Component({
  selector: 'picture-view',
  imports: [IonSpinner],
  template: `
    <button #frame type="button" [attr.aria-pressed]="full" (click)="turn($event, frame, picture)">
      <img #picture [src]="url()" [alt]="name()" (load)="there.set(true)" (error)="failed.emit()" />
    </button>
    @if (!there()) {
      <ion-spinner class="waiting" />
    }
  `,
  styles: `
    :host {
      display: block;
      height: 100%;
      overflow: auto;
    }

    button {
      display: block;
      width: 100%;
      padding: 0;
      border: 0;
      background: none;
    }

    img {
      display: block;
      width: 100%;
    }
  `,
})
export class PictureView {
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly url = input.required<string>();
  readonly name = input('');
  readonly failed = output();
  readonly there = signal(false);
  full = false;

  /** What was tapped stays under the finger. */
  turn({ clientX, clientY }: MouseEvent, frame: HTMLElement, { naturalWidth }: HTMLImageElement) {
    const before = frame.getBoundingClientRect();
    this.full = !this.full;
    frame.style.width = this.full ? `max(300%, ${naturalWidth / devicePixelRatio}px)` : '';
    const { left, top, width } = frame.getBoundingClientRect();
    const growth = width / before.width;
    this.page.scrollBy(
      left + (clientX - before.left) * growth - clientX,
      top + (clientY - before.top) * growth - clientY,
    );
  }
}
