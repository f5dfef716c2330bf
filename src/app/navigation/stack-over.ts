import { AfterViewInit, Component, viewChild } from '@angular/core';
import type { PageName } from './page-registry';
import { PageStackOutlet } from './page-stack';

/** A modal page with a stack of its own: what it shows leads on as anywhere, and the page below stays as it is. */
@Component({
  selector: 'stack-over',
  imports: [PageStackOutlet],
  template: '<page-stack />',
})
export class StackOver implements AfterViewInit {
  name!: PageName;
  inputs?: object;
  private readonly outlet = viewChild.required(PageStackOutlet);

  ngAfterViewInit() {
    void this.outlet().stack.setRoot(this.name, this.inputs);
  }
}
