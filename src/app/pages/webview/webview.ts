import { Component, OnInit, inject, signal } from '@angular/core';
import { DomSanitizer, SafeResourceUrl } from '@angular/platform-browser';
import { ModalPage } from '../../navigation/modal-pages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PdfPages } from './pdf-pages';
import { PictureView } from './picture-view';

const PICTURE = /\.(png|jpe?g|gif|webp|bmp)$/i;
const TEXT = /\.txt$/i;

/** Shows an attachment inside the app, or offers to save what a browser can't show. */
@Component({
  selector: 'page-webview',
  imports: [PAGE_PARTS, PdfPages, PictureView],
  templateUrl: './webview.html',
  styleUrl: './webview.scss',
})
export class WebviewPage implements OnInit {
  private readonly sanitizer = inject(DomSanitizer);
  private readonly opened = inject(ModalPage);

  url!: string;
  /** Without a name, the server's answer is shown whatever it is. */
  filename?: string;
  thisUrl!: SafeResourceUrl;
  /** The pages of a PDF, or a picture, did not come, or can't be drawn. */
  readonly failed = signal(false);
  /** The frame shows something. */
  readonly loaded = signal(false);

  ngOnInit() {
    this.thisUrl = this.sanitizer.bypassSecurityTrustResourceUrl(this.url);
  }

  get isPdf() {
    return /\.pdf$/i.test(this.filename ?? '');
  }

  get isPicture() {
    return PICTURE.test(this.filename ?? '');
  }

  /** What every browser can show in a frame, which also tells what a server has sent in place of a picture. */
  get shown() {
    return !this.filename || this.isPicture || TEXT.test(this.filename);
  }

  dismiss() {
    void this.opened.close({ operation: 'cancel' });
  }
}
