import { Component, OnInit, inject } from '@angular/core';
import { DomSanitizer, SafeResourceUrl } from '@angular/platform-browser';
import { ModalPage } from '../../navigation/modal-pages';
import { PAGE_PARTS } from '../../navigation/page-parts';

/** Shows an attachment inside the app. */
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
  thisUrl!: SafeResourceUrl;

  ngOnInit() {
    this.thisUrl = this.sanitizer.bypassSecurityTrustResourceUrl(this.url);
  }

  dismiss() {
    void this.opened.close({ operation: 'cancel' });
  }
}
