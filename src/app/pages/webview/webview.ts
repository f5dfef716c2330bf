import { Component, OnInit, inject } from '@angular/core';
import { DomSanitizer, SafeResourceUrl } from '@angular/platform-browser';
import { ModalPage } from '../../navigation/modal-pages';
import { PAGE_PARTS } from '../../navigation/page-parts';

const SHOWN = /\.(txt|png|jpe?g|gif|webp|bmp)$/i;

/** Shows an attachment inside the app, or offers to save what a browser can't show. */
@Component({
  selector: 'page-webview',
  imports: [PAGE_PARTS],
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

  ngOnInit() {
    this.thisUrl = this.sanitizer.bypassSecurityTrustResourceUrl(this.url);
  }

  get shown() {
    const name = this.filename;
    if (!name || SHOWN.test(name)) return true;
    // Browsers on phones save these, too.
    return navigator.pdfViewerEnabled && /\.pdf$/i.test(name);
  }

  dismiss() {
    void this.opened.close({ operation: 'cancel' });
  }
}
