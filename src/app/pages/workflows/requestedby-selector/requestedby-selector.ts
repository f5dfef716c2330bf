import { Component } from '@angular/core';
import { PAGE_PARTS } from '../../../navigation/page-parts';

/** Has a name and a title; no screen of the app leads here. */
@Component({
  selector: 'page-requestedby-selector',
  imports: [PAGE_PARTS],
  template: `
    <title-bar title="申请人/部门" />
    <ion-content><p class="list-end">没有可选的申请人或部门</p></ion-content>
  `,
})
export class RequestedbySelectorPage {}
