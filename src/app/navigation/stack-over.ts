import { AfterViewInit, Component, inject, viewChild } from '@angular/core';
import { ModalPage } from './modal-pages';
import type { PageName } from './page-registry';
import { PageStackOutlet } from './page-stack';
import { Changes } from './unsaved';

/** A modal page with a stack of its own: what it shows leads on as anywhere, and the page below stays as it is. */
@Component({
  selector: 'stack-over',
  imports: [PageStackOutlet],
  template: '<page-stack />',
})
export class StackOver implements AfterViewInit {
  name!: PageName;
  inputs?: object;
  private readonly page = inject(ModalPage);
  private readonly outlet = viewChild.required(PageStackOutlet);

  ngAfterViewInit() {
    const { stack } = this.outlet();
    this.page.back = () => stack.depth > 1 && stack.leaveTop();
    this.page.changes = new Changes(() => stack.unsaved);
    this.page.changes.start();
    void stack.setRoot(this.name, this.inputs);
  }
}
