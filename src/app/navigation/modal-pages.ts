import { Injectable, Injector, inject } from '@angular/core';
import { ModalController } from '@ionic/angular';
import { Messages } from './messages';
import { PageRegistry } from './page-registry';

/** Injected into a page that was opened as a modal page, to end it. */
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
  private readonly modals = inject(ModalController);
  private readonly registry = inject(PageRegistry);
  private readonly messages = inject(Messages);
  private readonly injector = inject(Injector);
  private readonly opened: OpenModal[] = [];
  private opening = '';

  /** The name of the uppermost modal page, empty when there is none. */
  get top() {
    return this.opened.at(-1)?.name ?? '';
  }

  /** Gives what the page closes with, or nothing when the back key closed it. */
  async open<Result>(name: string, inputs: object = {}): Promise<Result | undefined> {
    if (this.opening === name) return undefined;
    this.opening = name;
    let element: HTMLIonModalElement;
    try {
      const { page, title } = await this.registry.load(name);
      const handle: ModalPage = {
        close: async (result) => {
          await element.dismiss(result);
        },
      };
      element = await this.modals.create({
        component: page,
        componentProps: title ? { title, ...inputs } : inputs,
        injector: Injector.create({
          parent: this.injector,
          providers: [{ provide: ModalPage, useValue: handle }],
        }),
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
    this.opened.splice(
      this.opened.findIndex((modal) => modal.element === element),
      1,
    );
    return data;
  }

  /** Closes the uppermost modal page without a result. */
  async closeTop() {
    await this.opened.at(-1)?.element.dismiss();
  }

  /** For the end of the sign-in: nothing may lie over the sign-in page. */
  async closeAll() {
    await Promise.all(this.opened.map((modal) => modal.element.dismiss()));
  }
}
