import { Component, OnDestroy, OnInit, inject, signal } from '@angular/core';
import { DomSanitizer, SafeResourceUrl } from '@angular/platform-browser';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { CHINESE, ServerFailure, utf8 } from '../../auth/transport';
import { Answer } from '../../lists/answer';
import { FailureNote } from '../../navigation/failure-note';
import { ModalPage } from '../../navigation/modal-pages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { AppState } from '../../state';
import { PdfPages } from './pdf-pages';
import { PictureView } from './picture-view';

const PICTURE = /\.(png|jpe?g|gif|webp|bmp)$/i;
const TEXT = /\.txt$/i;
/** What a frame shows of a copy in memory. All else it would save, and without its name. */
const FRAMED = /^(text\/|image\/(png|jpe?g|gif|webp|bmp)\b)/i;
/** What a server sends in place of a picture. A picture that can't be drawn would leave the frame white. */
const WORDS = /^text\//i;

/** A download may still read the copy when its page has been left, in milliseconds. */
const DOWNLOAD = 60_000;

/** Shows an attachment inside the app, or offers to save what a browser can't show. */
@Component({
  selector: 'page-webview',
  imports: [FailureNote, IonSpinner, PAGE_PARTS, PdfPages, PictureView],
  templateUrl: './webview.html',
  styleUrl: './webview.scss',
})
export class WebviewPage implements OnInit, OnDestroy {
  private readonly sanitizer = inject(DomSanitizer);
  private readonly opened = inject(ModalPage);

  url!: string;
  /** Without a name, the server's answer is shown whatever it is. */
  filename?: string;
  /** Fetches the file in its user's name. By its plain address, a browser asks as nobody. */
  load?: (signal: AbortSignal) => Promise<Blob>;
  /** What is shown and saved: a copy in memory, or the plain address. */
  readonly address = new Answer(() => this.fetch());
  /** The same, where a frame can show it. */
  thisUrl?: SafeResourceUrl;
  /** What to tell when the pages of a PDF, or a picture, did not come, or can't be drawn. */
  readonly failed = signal('');
  readonly unopened = '附件没有打开，请重试，或下载后查看';
  /** The frame shows something. */
  readonly loaded = signal(false);
  /** A host's web view saves no copies: it hands a plain address on, or does nothing. */
  readonly inHost = AppState.KEY_ENV !== 'dive4';
  private fetching?: AbortController;

  ngOnInit() {
    void this.open();
  }

  ngOnDestroy() {
    this.forget();
  }

  /** What can only be saved is fetched when its user does so. */
  async open() {
    this.forget();
    if (this.drawn) await this.address.ask();
    else if (this.inHost) this.address.value = this.url;
  }

  async save() {
    if (!(await this.address.ask())) return;
    const link = document.createElement('a');
    Object.assign(link, { href: this.copy, download: this.filename, target: this.target });
    link.click();
  }

  /** The line may have been dead, though the phone took it for a good one. So after the plain address, it is asked again. */
  tried() {
    if (!this.inHost && this.copy === this.url) setTimeout(() => (this.address.value = undefined));
  }

  private async fetch() {
    const { signal } = (this.fetching = new AbortController());
    const file = this.load && (await this.load(signal).then((file) => this.typed(file), instead));
    if (signal.aborted) throw new Error('已离开');
    const address = file ? URL.createObjectURL(file) : this.url;
    const kinds = this.isPicture ? WORDS : FRAMED;
    const framed = file ? kinds.test(file.type) : !this.isPicture;
    this.thisUrl = framed ? this.sanitizer.bypassSecurityTrustResourceUrl(address) : undefined;
    return address;
  }

  private forget() {
    this.fetching?.abort();
    const copy = this.address.value;
    if (copy?.startsWith('blob:')) setTimeout(() => URL.revokeObjectURL(copy), DOWNLOAD);
    this.address.value = undefined;
    this.failed.set('');
  }

  /** Windows writes texts in the Chinese charset, and no server knows which one a file has. */
  private async typed(file: Blob) {
    if (!TEXT.test(this.filename ?? '')) return file;
    const bytes = await file.arrayBuffer();
    const charset = utf8(bytes) === undefined ? 'gb18030' : 'utf-8';
    return new Blob([bytes], { type: `text/plain;charset=${charset}` });
  }

  get isPdf() {
    return /\.pdf$/i.test(this.filename ?? '');
  }

  get isPicture() {
    return PICTURE.test(this.filename ?? '');
  }

  /** All others can only be saved. */
  get drawn() {
    return this.shown || this.isPdf;
  }

  /** What is saved. */
  get copy() {
    return this.inHost ? this.url : this.address.value;
  }

  get target() {
    return this.copy === this.url ? '_blank' : '_self';
  }

  /** What every browser can show in a frame, which also tells what a server has sent in place of a picture. */
  get shown() {
    return !this.filename || this.isPicture || TEXT.test(this.filename);
  }

  dismiss() {
    void this.opened.close({ operation: 'cancel' });
  }
}

/** No file, where the phone has a network and yet no answer comes: the server can't be asked that way. */
function instead(failure: unknown) {
  if (failure instanceof ServerFailure && !failure.status && failure.unanswered) return undefined;
  const words = String((failure as ServerFailure).body).trim();
  // Its own words count, unless they are a page or something for developers.
  const forUsers = CHINESE.test(words) && /^[^<\n]{1,99}$/.test(words);
  throw forUsers ? new Error(words) : failure;
}
