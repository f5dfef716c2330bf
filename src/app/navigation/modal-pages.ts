import { Injectable, Injector, Type, inject, runInInjectionContext } from '@angular/core';
import type { ModalController } from '@ionic/angular/modal-controller';
import { Messages } from './messages';
import { Overlays } from './overlays';
import { PageCall, PageRegistry, givenOf } from './page-registry';
import { WayOut } from './way-out';

/**
 * Injected into a page that was opened as a modal page, to end it.
 * Not as a member named `modal`: the framework puts its own element there.
 */
export abstract class ModalPage<Result = unknown> {
  abstract close(result?: Result): Promise<void>;
}

/** Pages that cover the screen until they close with a result. */
@Injectable({ providedIn: 'root' })
export class ModalPages {
  private readonly registry = inject(PageRegistry);
  private readonly messages = inject(Messages);
  private readonly overlays = inject(Overlays);
  private readonly injector = inject(Injector);
  private opening = '';

  /** Gives what the page closes with, or nothing when something else closed it. */
  open<Result>(...[name, inputs]: PageCall) {
    return this.present<Result>(name, async () => {
      const component = await this.registry.load(name);
      // The Escape key is no answer, nor is a tap beside the page on a tablet.
      return { component, componentProps: givenOf(inputs), backdropDismiss: false };
    });
  }

  /** A small panel at the lower edge of the screen, which is no page of its own. */
  openPanel<Result>(name: string, panel: () => Promise<Type<unknown>>, inputs: object) {
    return this.present<Result>(name, async () => ({
      component: await panel(),
      componentProps: inputs,
      cssClass: 'panel',
    }));
  }

  private async present<Result>(
    name: string,
    load: () => Promise<Parameters<ModalController['create']>[0]>,
  ): Promise<Result | undefined> {
    // A second tap while the page is on its way.
    if (this.opening === name) return undefined;
    this.opening = name;
    let element: HTMLIonModalElement | undefined;
    let gone = false;
    const close = async (result?: unknown) => {
      gone = true;
      await element?.dismiss(result);
    };
    const wayOut = new WayOut();
    const ended = this.overlays.cover(() => (wayOut.take ?? close)(), close);
    try {
      const handle: ModalPage = { close };
      const providers = [
        { provide: ModalPage, useValue: handle },
        { provide: WayOut, useValue: wayOut },
      ];
      const [options, { ModalController }] = await Promise.all([
        load(),
        // Only few starts need it.
        import('@ionic/angular/modal-controller'),
      ]);
      const modals = runInInjectionContext(this.injector, () => new ModalController());
      const modal = await modals.create({
        ...options,
        injector: Injector.create({ parent: this.injector, providers }),
      });
      if (gone) modal.remove();
      else {
        element = modal;
        await modal.present();
      }
    } catch (failure) {
      element = undefined;
      this.messages.pageFailed(failure);
    } finally {
      if (this.opening === name) this.opening = '';
    }
    const end = await element?.onDidDismiss<Result>();
    ended();
    return end?.data;
  }
}
