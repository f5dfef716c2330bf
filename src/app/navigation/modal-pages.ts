import { Injectable, Injector, Type, inject, runInInjectionContext } from '@angular/core';
import type { ModalController } from '@ionic/angular/modal-controller';
import { Messages } from './messages';
import { PageRegistry } from './page-registry';

/**
 * Injected into a page that was opened as a modal page, to end it.
 * Not as a member named `modal`: the framework puts its own element there.
 */
export abstract class ModalPage<Result = unknown> {
  abstract close(result?: Result): Promise<void>;
}

interface OpenModal {
  name: string;
  element: HTMLIonModalElement;
}

/** Pages that cover the screen until they close with a result. */
@Injectable({ providedIn: 'root' })
export class ModalPages {
  private readonly registry = inject(PageRegistry);
  private readonly messages = inject(Messages);
  private readonly injector = inject(Injector);
  private opened: OpenModal[] = [];
  private opening = '';

  /** The name of the uppermost modal page, empty when there is none. */
  get top() {
    return this.opened.at(-1)?.name ?? '';
  }

  /** Gives what the page closes with, or nothing when the back key closed it. */
  open<Result>(name: string, inputs: object = {}) {
    return this.present<Result>(name, async () => {
      const { page, title } = await this.registry.load(name);
      const componentProps = title ? { title, ...inputs } : inputs;
      // The Escape key is no answer, nor is a tap beside the page on a tablet.
      return { component: page, componentProps, backdropDismiss: false };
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

  /** Closes the uppermost modal page without a result. */
  async closeTop() {
    await this.opened.at(-1)?.element.dismiss();
  }

  /** Nothing may lie over the page that comes next: the sign-in has ended, or a notification was opened. */
  async closeAll() {
    const modals = this.opened.map((modal) => modal.element.dismiss());
    await Promise.all([this.messages.closeQuestions(), ...modals]);
  }

  private async present<Result>(
    name: string,
    load: () => Promise<Parameters<ModalController['create']>[0]>,
  ): Promise<Result | undefined> {
    // A second tap while the page is on its way.
    if (this.opening === name) return undefined;
    this.opening = name;
    let element: HTMLIonModalElement;
    try {
      const handle: ModalPage = {
        close: async (result) => {
          await element.dismiss(result);
        },
      };
      const providers = [{ provide: ModalPage, useValue: handle }];
      const [options, { ModalController }] = await Promise.all([
        load(),
        // Only few starts need it.
        import('@ionic/angular/modal-controller'),
      ]);
      const modals = runInInjectionContext(this.injector, () => new ModalController());
      element = await modals.create({
        ...options,
        injector: Injector.create({ parent: this.injector, providers }),
      });
      this.opened.push({ name, element });
      await element.present();
    } catch (failure) {
      this.messages.pageFailed(failure);
      return undefined;
    } finally {
      this.opening = '';
    }
    const { data } = await element.onDidDismiss<Result>();
    this.opened = this.opened.filter((modal) => modal.element !== element);
    return data;
  }
}
