import {
  AfterViewInit,
  ApplicationRef,
  Component,
  ComponentRef,
  ElementRef,
  EnvironmentInjector,
  Injectable,
  Injector,
  NgZone,
  Type,
  createComponent,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { Messages } from './messages';
import { PageRegistry } from './page-registry';

/** A page that wants to be asked before it is left. Under another page it just waits. */
export interface GuardedPage {
  canLeave(): boolean | Promise<boolean>;
}

interface OpenPage {
  name: string;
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
export class PageStack {
  private readonly registry = inject(PageRegistry);
  private readonly messages = inject(Messages);
  private readonly application = inject(ApplicationRef);
  private readonly environment = inject(EnvironmentInjector);
  private readonly injector = inject(Injector);
  private readonly zone = inject(NgZone);
  private pages: OpenPage[] = [];
  /** The page that is on its way; a second tap on its link does not open it twice. */
  private opening = '';
  private answer?: Promise<boolean>;
  private nav!: HTMLIonNavElement;
  private swipeBack = true;

  /** Called once by the stack's own element. */
  show(nav: HTMLIonNavElement, swipeBack: boolean) {
    this.nav = nav;
    this.swipeBack = swipeBack;
    nav.delegate = {
      attachViewToDom: async (container, page, inputs, classes) =>
        this.create(container, page as Type<StackPage>, inputs as PageInputs, classes),
      removeViewFromDom: async (_container, element) => this.destroy(element as HTMLElement),
    };
  }

  /** The uppermost page's name, empty while there is none. */
  get top() {
    return this.pages.at(-1)?.name ?? '';
  }

  get depth() {
    return this.pages.length;
  }

  async setRoot(name: string, inputs: object = {}) {
    this.opening = name;
    try {
      const loaded = await this.registry.load(name);
      const open: OpenPage = { name };
      this.pages = [open];
      await this.nav.setRoot(loaded.page, wrap(open, loaded.title, inputs), { animated: false });
    } catch (failure) {
      this.messages.pageFailed(failure);
    } finally {
      this.opening = '';
    }
    this.guardSwipe();
  }

  /** True once the page stands on the screen. */
  async push(name: string, inputs: object = {}) {
    if (this.opening === name) return false;
    this.opening = name;
    const open: OpenPage = { name };
    try {
      const loaded = await this.registry.load(name);
      this.pages.push(open);
      await this.nav.push(loaded.page, wrap(open, loaded.title, inputs));
      this.guardSwipe();
      return true;
    } catch (failure) {
      this.pages = this.pages.filter((page) => page !== open);
      this.messages.pageFailed(failure);
      return false;
    } finally {
      this.opening = '';
    }
  }

  /** Back one page; a stack's root stays. */
  async pop() {
    if (this.depth > 1) await this.popToIndex(this.depth - 2);
  }

  /** Back to the lowest page of that name, or one page when there is none. */
  async popTo(name: string) {
    const index = this.pages.findIndex((page) => page.name === name);
    if (index < 0) await this.pop();
    else await this.popToIndex(index);
  }

  async popToRoot() {
    await this.popToIndex(0);
  }

  /** The stack came to the front or went behind another one, as a tab's does. */
  turn(visible: boolean) {
    const events = visible ? VIEW_EVENTS.slice(0, 2) : VIEW_EVENTS.slice(2);
    const element = this.pages.at(-1)?.page?.location.nativeElement as HTMLElement | undefined;
    for (const event of events) element?.dispatchEvent(new CustomEvent(event));
  }

  private async popToIndex(index: number) {
    if (index >= this.depth - 1 || !(await this.mayLeave())) return;
    this.pages = this.pages.slice(0, index + 1);
    await this.nav.popTo(index);
    this.guardSwipe();
  }

  /** A second back key while the page still asks the user does not ask again. */
  private async mayLeave() {
    const top = this.pages.at(-1)?.page?.instance;
    if (!top?.canLeave) return true;
    this.answer ??= Promise.resolve(top.canLeave()).finally(() => (this.answer = undefined));
    return this.answer;
  }

  /** A swipe cannot be refused halfway, so a page that asks first is not left by one. */
  private guardSwipe() {
    this.nav.swipeGesture = this.swipeBack && !this.pages.at(-1)?.page?.instance.canLeave;
  }

  private create(
    container: HTMLElement,
    page: Type<StackPage>,
    { open, inputs }: PageInputs,
    classes: string[] = [],
  ) {
    return this.zone.run(() => {
      const created = createComponent(page, {
        environmentInjector: this.environment,
        elementInjector: this.injector,
      });
      const element = created.location.nativeElement as HTMLElement;
      Object.assign(created.instance, inputs);
      element.classList.add(...classes);
      open.page = created;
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
      // A swipe has taken the page off without asking this stack.
      this.pages = this.pages.filter((page) => page !== open);
      this.guardSwipe();
    });
  }

  private readonly alive = new WeakMap<HTMLElement, OpenPage>();
}

interface PageInputs {
  open: OpenPage;
  inputs: object;
}

function wrap(open: OpenPage, title: string | undefined, inputs: object): PageInputs {
  return { open, inputs: title ? { title, ...inputs } : inputs };
}

/** The place on the screen where a stack's pages show. */
@Component({
  selector: 'page-stack',
  imports: [IonNav],
  providers: [PageStack],
  template: '<ion-nav #nav />',
  styles: ':host { display: contents }',
})
export class PageStackOutlet implements AfterViewInit {
  readonly stack = inject(PageStack);
  readonly swipeBack = input(true);
  private readonly nav = viewChild.required<unknown, ElementRef<HTMLIonNavElement>>('nav', {
    read: ElementRef,
  });

  ngAfterViewInit() {
    this.stack.show(this.nav().nativeElement, this.swipeBack());
  }
}
