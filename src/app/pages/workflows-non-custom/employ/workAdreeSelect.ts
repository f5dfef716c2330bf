import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { PageReply } from '../../../models/server-reply';
import { ModalPage, ModalPages } from '../../../navigation/modal-pages';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import type { Chosen } from './nameList';

export interface Address {
  id: number;
  name: string;
  region?: string;
  city?: string;
  county?: string;
}

/** All places: the server takes these filters, too. */
const EVERYWHERE = { c_country_id: '', c_nationid: '', c_proid: '', c_cityid: '' };

/** Chooses where somebody works or lives; an address that is missing can be added. */
@Component({
  selector: 'page-work-adree-select',
  imports: [PAGE_PARTS, PickList],
  template: `
    <pick-list
      title="地址信息"
      placeholder="地址"
      emptyTap="leaves-anytime"
      [list]="addresses"
      (confirm)="page.close({ operation: 'select', data: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-address>
        <strong>{{ address.name }}</strong>
        <small>{{ address.region }}{{ address.city }}{{ address.county }}</small>
      </ng-template>
      <ion-buttons slot="end">
        <ion-button (click)="openAdrees()">新增</ion-button>
      </ion-buttons>
    </pick-list>
  `,
})
export class workAdreeSelectPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly modals = inject(ModalPages);
  readonly page = inject<ModalPage<Chosen<Address>>>(ModalPage);

  readonly addresses = new PagedList<Address>(
    25,
    ({ count, posStart }, address) =>
      this.erp.getCommonUrlInfo<PageReply<Address>>('/api/v1/workflow/employee/initLocationData', {
        ...(!posStart && { name: address }),
        ...EVERYWHERE,
        address,
        count,
        posStart,
      }),
    '',
  );

  /** Whatever became of it: a new address is in the list afterwards. */
  async openAdrees() {
    await this.modals.open('areaPage', {});
    await this.addresses.reload();
  }
}
