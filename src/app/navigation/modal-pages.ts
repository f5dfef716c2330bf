import { Injectable, Injector, Type, inject, runInInjectionContext } from '@angular/core';
import type { ModalController } from '@ionic/angular/modal-controller';
import { LastTap } from './last-tap';
import { late } from './late';
import { Messages } from './messages';
import { Overlays } from './overlays';
import { PageCall, PageRegistry, givenOf } from './page-registry';
import { Changes, mayDiscard } from './unsaved';
import { WayOut } from './way-out';

/**
 * Injected into a page that was opened as a modal page, to end it.
 * Not as a member named `modal`: the framework puts its own element there.
 */
export class ModalPage<Result = unknown> {
  /** What would be lost with the page. */
  changes?: Changes;
  /** What the back key takes away before the page itself; false when there is nothing. */
  back?: () => boolean;
  private leaving?: Promise<void>;

  constructor(
    private readonly messages: Messages,
    readonly close: (result?: Result) => Promise<void>,
    private readonly stays: () => void = () => undefined,
  ) {}

  get unsaved() {
    return !!this.changes && !this.changes.none;
  }

  /** As its user leaves it, who is asked first when something would be lost. A second tap does not ask twice. */
  leave(result?: Result) {
    this.leaving ??= this.ask(result).finally(() => (this.leaving = undefined));
    return this.leaving;
  }

  private async ask(result?: Result) {
    if (!this.unsaved || (await mayDiscard(this.messages))) await this.close(result);
    else this.stays();
  }
}

/** Pages that cover the screen until they close with a result. */
@Injectable({ providedIn: 'root' })
export class ModalPages {
  private readonly registry = inject(PageRegistry);
  private readonly messages = inject(Messages);
  private readonly overlays = inject(Overlays);
  private readonly injector = inject(Injector);
  private readonly lastTap = inject(LastTap);
  /** The page that is coming in. */
  private entering = '';

  /** Gives what the page closes with, or nothing when something else closed it. */
  open<Result>(...[name, inputs]: PageCall) {
    return this.present<Result>(name, async (tap) => {
      const component = await this.registry.load(name, tap);
      // The Escape key is no answer, nor is a tap beside the page on a tablet.
      return { component, componentProps: givenOf(inputs), backdropDismiss: false };
    });
  }

  /** A page over whatever there is, to look something up. Its back arrow leads back. False when it did not come. */
  async look(...[name, inputs]: PageCall) {
    let came = false;
    await this.present(name, async () => {
      const { StackOver } = await late(() => import('./stack-over'));
      came = true;
      return { component: StackOver, componentProps: { name, inputs }, backdropDismiss: false };
    });
    return came;
  }

  /** A small panel at the lower edge of the screen, which is no page of its own. */
  openPanel<Result>(name: string, panel: () => Promise<Type<unknown>>, inputs: object) {
    return this.present<Result>(name, async () => ({
      component: await late(panel),
      componentProps: inputs,
      cssClass: 'panel',
    }));
  }

  private async present<Result>(
    name: string,
    load: (tap: AbortSignal) => Promise<Parameters<ModalController['create']>[0]>,
  ): Promise<Result | undefined> {
    // A second tap while the page comes in.
    if (this.entering === name) return undefined;
    const tap = this.lastTap.next();
    let element: HTMLIonModalElement | undefined;
    let gone = false;
    const close = async (result?: unknown) => {
      // Nor does anything come that was tapped in it.
      if (!gone) this.lastTap.next();
      gone = true;
      await element?.dismiss(result);
    };
    const wayOut = new WayOut();
    const leave = () => void (wayOut.take ? wayOut.take() : handle.leave());
    const overlay = this.overlays.cover(
      leave,
      close,
      () => handle.unsaved,
      () => !!handle.back?.(),
    );
    const handle = new ModalPage(this.messages, close, overlay.stays);
    try {
      const providers = [
        { provide: ModalPage, useValue: handle },
        { provide: WayOut, useValue: wayOut },
      ];
      const [options, { ModalController }] = await Promise.all([
        load(tap),
        // Only few starts need it.
        late(() => import('@ionic/angular/modal-controller')),
      ]);
      const modals = runInInjectionContext(this.injector, () => new ModalController());
      const modal = await modals.create({
        ...options,
        injector: Injector.create({ parent: this.injector, providers }),
      });
      // With it, the keyboard comes back only by way of the page below, which the first start doesn't have.
      modal.removeAttribute('tabindex');
      if (gone || tap.aborted) modal.remove();
      else {
        this.entering = name;
        element = modal;
        await modal.present();
      }
    } catch (failure) {
      element = undefined;
      if (!tap.aborted) this.messages.pageFailed(failure);
    } finally {
      if (this.entering === name) this.entering = '';
    }
    const end = await element?.onDidDismiss<Result>();
    overlay.gone();
    return end?.data;
  }
}
