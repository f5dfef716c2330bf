import {
  AfterViewInit,
  ApplicationRef,
  CUSTOM_ELEMENTS_SCHEMA,
  ChangeDetectorRef,
  Component,
  ComponentRef,
  ElementRef,
  EnvironmentInjector,
  Injectable,
  Injector,
  NgZone,
  OnDestroy,
  Type,
  createComponent,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-nav.js';
import { Phone } from '../device/phone';
import { FailureNote } from './failure-note';
import { LastTap } from './last-tap';
import { NeedsNewStart, late } from './late';
import { Messages, PAGE_FAILED } from './messages';
import { PageInputs, PageName, PageRegistry, givenOf } from './page-registry';
import { SecondTaps } from './second-taps';
import { Changes, mayDiscard } from './unsaved';
import { WayOut } from './way-out';

defineCustomElement();

/** A page in which something can be lost when it is left. Under another page it just waits. */
export interface GuardedPage {
  /** While there are some, the user is asked. */
  readonly changes?: Changes;
  /** For pages that ask in their own way, or do more than that. */
  canLeave?(): boolean | Promise<boolean>;
}

interface OpenPage {
  name: PageName;
  wayOut: WayOut;
  /** Set once the page stands on the screen. */
  page?: ComponentRef<StackPage>;
}

const VIEW_EVENTS = [
  'ionViewWillEnter',
  'ionViewDidEnter',
  'ionViewWillLeave',
  'ionViewDidLeave',
] as const;

/** The framework fires these as events on a page's element; a page takes them as methods. */
type StackPage = Partial<GuardedPage & Record<(typeof VIEW_EVENTS)[number], () => void>>;

/** One stack of pages, addressed by their registered names. Injected into every page that stands on it. */
@Injectable()
export class PageStack implements OnDestroy {
  private readonly registry = inject(PageRegistry);
  private readonly messages = inject(Messages);
  private readonly application = inject(ApplicationRef);
  private readonly environment = inject(EnvironmentInjector);
  private readonly injector = inject(Injector);
  private readonly zone = inject(NgZone);
  private readonly lastTap = inject(LastTap);
  private readonly secondTaps = inject(SecondTaps);
  private readonly phone = inject(Phone);
  private pages: OpenPage[] = [];
  /** The first page, while its code is on its way. */
  private opening?: OpenPage;
  /** The page that is sliding in. */
  private entering = '';
  /** Asks again for the page that should stand here and did not come. */
  again?: () => void;
  /** Why it did not. */
  failure = PAGE_FAILED;
  private answer?: Promise<boolean>;
  private leaving?: Promise<void>;
  private nav!: HTMLIonNavElement;
  private swipeBack = true;
  private ended = false;

  /** Called once by the stack's own element. */
  show(nav: HTMLIonNavElement, swipeBack: boolean) {
    this.nav = nav;
    this.swipeBack = swipeBack;
    // Before the finger moves: the page may have changed since the last time.
    nav.addEventListener('pointerdown', () => this.guardSwipe(), { capture: true });
    for (const gesture of ['pointerdown', 'keydown', 'focusin']) {
      nav.addEventListener(gesture, () => this.pages.at(-1)?.page?.instance.changes?.start(), {
        capture: true,
      });
    }
    nav.delegate = {
      attachViewToDom: async (container, page, inputs, classes) =>
        this.create(container, page as Type<StackPage>, inputs as OpenedWith, classes),
      removeViewFromDom: async (_container, element) => this.destroy(element as HTMLElement),
    };
  }

  /** The sign-in has ended. A page that came now would live on unseen, and ask in the name of the next user. */
  ngOnDestroy() {
    this.ended = true;
  }

  /** The uppermost page's name, empty while there is none. */
  get top() {
    return this.pages.at(-1)?.name ?? '';
  }

  /** The lowest page's name, also while its code is on its way. */
  get root() {
    return (this.opening ?? this.pages[0])?.name ?? '';
  }

  /** Nothing stands here but the first page, as it was opened. */
  get atRest() {
    return this.depth === 1 && !this.opening && !this.pages[0].wayOut.take;
  }

  /** The page with this way out is the uppermost one, and is not being left. */
  shows(wayOut?: WayOut) {
    return this.pages.at(-1)?.wayOut === wayOut;
  }

  get depth() {
    return this.pages.length;
  }

  /** Some page has what would be lost if the app ended now. */
  get unsaved() {
    return this.pages.some(({ page }) => page && !isAsBefore(page.instance));
  }

  async setRoot<Name extends PageName>(name: Name, inputs?: PageInputs<Name>) {
    const open: OpenPage = { name, wayOut: new WayOut() };
    this.opening = open;
    this.lastTap.next();
    this.again = undefined;
    try {
      const page = await this.registry.load(name);
      if (this.ended || this.opening !== open) return;
      this.pages = [open];
      await this.nav.setRoot(page, { open, inputs }, { animated: false });
    } catch (failure) {
      console.error('page', failure);
      if (this.opening !== open) return;
      const outdated = failure instanceof NeedsNewStart;
      this.failure = outdated ? failure.message : PAGE_FAILED;
      this.again = () => (outdated ? location.reload() : void this.setRoot(name, inputs));
    } finally {
      if (this.opening === open) this.opening = undefined;
    }
    this.guardSwipe();
  }

  /** True once the page stands on the screen. */
  push<Name extends PageName>(name: Name, inputs?: PageInputs<Name>) {
    const tap = this.lastTap.next();
    return this.bring(name, inputs, () => tap.aborted, tap);
  }

  /** What follows from a success comes also when a field is touched meanwhile, as long as its opener shows. */
  follow<Name extends PageName>(name: Name, inputs?: PageInputs<Name>) {
    this.lastTap.next();
    const opener = this.pages.at(-1);
    return this.bring(name, inputs, () => this.pages.at(-1) !== opener);
  }

  private async bring(
    name: PageName,
    inputs: object | undefined,
    overtaken: () => boolean,
    tap?: AbortSignal,
  ) {
    // A second tap on its link.
    if (this.entering === name) return false;
    const open: OpenPage = { name, wayOut: new WayOut() };
    try {
      const [page, { pageSlide }] = await Promise.all([
        this.registry.load(name, tap),
        late(() => import('./page-slide')),
      ]);
      if (this.ended || overtaken()) return false;
      this.entering = name;
      this.nav.animation = pageSlide;
      this.pages.push(open);
      await this.nav.push(page, { open, inputs });
      this.guardSwipe();
      return true;
    } catch (failure) {
      this.pages = this.pages.filter((page) => page !== open);
      if (!overtaken()) this.messages.pageFailed(failure);
      return false;
    } finally {
      if (this.entering === name) this.entering = '';
    }
  }

  /** Back one page; a stack's root stays. A second tap while the page leaves takes no other with it. */
  pop() {
    this.leaving ??= this.popToIndex(Math.max(this.depth - 2, 0)).finally(() => {
      this.leaving = undefined;
    });
    return this.leaving;
  }

  /** As by the uppermost page's own back arrow, which may hand something back. False where there is no way back. */
  leaveTop() {
    const wayOut = this.pages.at(-1)?.wayOut;
    if (wayOut?.take && !this.leaving) wayOut.take();
    else if (this.depth > 1) void this.pop();
    else return false;
    return true;
  }

  /**
   * Back to the lowest page of that name, or one page when there is none. What is typed in a page below stays: its user
   * has only gone to look for something.
   */
  async popTo(name: PageName) {
    const typed = this.pages.slice(0, -1).map(({ page }) => page?.instance.changes?.none === false);
    const kept = typed.lastIndexOf(true);
    const index = this.pages.findIndex((page, at) => at > kept && page.name === name);
    if (index < 0) await this.pop();
    else await this.popToIndex(index);
  }

  /**
   * Back to the first page; one that is on its way does not come any more. False when the user stays for what
   * is not saved. Tells it at once: another page may follow the leaving ones.
   */
  async popToRoot() {
    // The first page itself may be on its way.
    if (!this.depth) return true;
    this.lastTap.next();
    if (this.depth > 1) {
      if (!(await this.mayLeave(1))) return false;
      void this.uncover(0);
    }
    return true;
  }

  /** The stack came to the front or went behind another one, as a tab's does. */
  turn(visible: boolean) {
    const events = visible ? VIEW_EVENTS.slice(0, 2) : VIEW_EVENTS.slice(2);
    const element = this.pages.at(-1)?.page?.location.nativeElement as HTMLElement | undefined;
    for (const event of events) element?.dispatchEvent(new CustomEvent(event));
  }

  private async popToIndex(index: number) {
    if (index >= this.depth - 1) return;
    this.lastTap.next();
    if (await this.mayLeave()) await this.uncover(index);
  }

  private async uncover(index: number) {
    this.pages = this.pages.slice(0, index + 1);
    await this.nav.popTo(index);
    this.guardSwipe();
  }

  /**
   * The uppermost page with something to lose asks, down to the one at the index. A second back key while it
   * still does so does not ask again.
   */
  private async mayLeave(index = this.depth - 1) {
    const leaving = this.pages.slice(index).map(({ page }) => page?.instance);
    const asking = leaving.filter((page) => page && !isAsBefore(page)).at(-1);
    if (!asking) return true;
    this.answer ??= Promise.resolve(asking.canLeave?.() ?? mayDiscard(this.messages)).finally(
      () => (this.answer = undefined),
    );
    return this.answer;
  }

  /**
   * A swipe cannot be refused halfway, so a page that might ask first is not left by one. An iPhone's browser has its
   * own, and both would leave two pages.
   */
  private guardSwipe() {
    const top = this.pages.at(-1)?.page?.instance;
    const swipe = this.swipeBack && this.phone.installed;
    this.nav.swipeGesture = swipe && (!top || isAsBefore(top));
  }

  private create(
    container: HTMLElement,
    page: Type<StackPage>,
    { open, inputs }: OpenedWith,
    classes: string[] = [],
  ) {
    return this.zone.run(() => {
      const created = createComponent(page, {
        environmentInjector: this.environment,
        elementInjector: Injector.create({
          parent: this.injector,
          providers: [{ provide: WayOut, useValue: open.wayOut }],
        }),
      });
      const element = created.location.nativeElement as HTMLElement;
      Object.assign(created.instance, givenOf(inputs));
      element.classList.add(...classes);
      open.page = created;
      // Under another page it is not kept up to date: a long list there would slow down every tap.
      const view = created.injector.get(ChangeDetectorRef);
      element.addEventListener('ionViewWillEnter', () => {
        view.reattach();
        this.secondTaps.screenChanges();
      });
      element.addEventListener('ionViewDidEnter', () => this.secondTaps.screenRests());
      element.addEventListener('ionViewDidLeave', () => view.detach());
      for (const event of VIEW_EVENTS) {
        element.addEventListener(event, () => created.instance[event]?.());
      }
      this.alive.set(element, open);
      container.appendChild(element);
      this.application.attachView(created.hostView);
      created.changeDetectorRef.detectChanges();
      return element;
    });
  }

  private destroy(element: HTMLElement) {
    const open = this.alive.get(element);
    if (!open) return;
    this.zone.run(() => {
      open.page?.destroy();
      // A swipe has taken the page off without asking this stack. What was tapped in it comes no more.
      if (this.pages.includes(open)) this.lastTap.next();
      this.pages = this.pages.filter((page) => page !== open);
      this.guardSwipe();
    });
  }

  private readonly alive = new WeakMap<HTMLElement, OpenPage>();
}

/** Nothing would be lost. Where a page has only its own way to ask, nobody knows without asking. */
const isAsBefore = ({ changes, canLeave }: StackPage) => changes?.none ?? !canLeave;

interface OpenedWith {
  open: OpenPage;
  inputs?: object;
}

/** The place on the screen where a stack's pages show. */
@Component({
  selector: 'page-stack',
  imports: [FailureNote],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  providers: [PageStack],
  template: `
    <ion-nav #nav />
    @if (stack.again) {
      <failure-note [reason]="stack.failure" (again)="retry()" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    failure-note {
      position: absolute;
      inset: 0;
      margin: 0;
      background: var(--page-background);
    }
  `,
})
export class PageStackOutlet implements AfterViewInit {
  readonly stack = inject(PageStack);
  readonly swipeBack = input(true);
  private readonly nav = viewChild.required<ElementRef<HTMLIonNavElement>>('nav');

  ngAfterViewInit() {
    this.stack.show(this.nav().nativeElement, this.swipeBack());
  }

  retry() {
    const { again } = this.stack;
    this.stack.again = undefined;
    again?.();
  }
}
