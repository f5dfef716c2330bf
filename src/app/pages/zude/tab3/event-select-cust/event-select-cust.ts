import { Component, inject } from '@angular/core';
import type { AlertInput } from '@ionic/angular';
import { PagedList } from '../../../../lists/paged-list';
import { PickList } from '../../../../lists/pick-list';
import { PageReply, ServerReply } from '../../../../models/server-reply';
import { ModalPage } from '../../../../navigation/modal-pages';
import { PageActions, Typed } from '../../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../../navigation/page-parts';
import { ZudeProvider } from '../../../../providers/zude/zude-provider';

const API_findCustUser = '/api/v1/event/findCustUser';
const API_saveCustUser = '/api/v1/event/saveCustUser';

/** Whom engineers call at a customer. */
export interface ZudeCustContact {
  custName: string;
  custUser: string;
  custPhone: string;
}

/** What the page closes with. */
export type ChosenContact =
  { operation: 'cancel' } | { operation: 'select'; info: ZudeCustContact };

/** Chooses whom to call at a customer, or adds somebody new. */
@Component({
  selector: 'page-event-select-cust',
  imports: [PAGE_PARTS, PickList],
  providers: [PageActions],
  template: `
    <pick-list
      title="选择客户联系人"
      placeholder="联系电话/联系人"
      empty="没有符合条件的联系人，可以新增"
      [list]="list"
      (confirm)="modalPage.close({ operation: 'select', info: $event })"
      (leave)="modalPage.close({ operation: 'cancel' })"
    >
      <ng-template let-row>
        <small>客户名称:{{ row.custName }}</small>
        客户联系人:{{ row.custUser }}
        <small>联系号码:{{ row.custPhone }}</small>
      </ng-template>
      @if (list.touched && !list.loading && !list.rows.length) {
        <ion-button footer expand="block" (click)="newCust()">新增</ion-button>
      }
    </pick-list>
  `,
})
export class EventSelectCustPage {
  private readonly zude = inject(ZudeProvider);
  private readonly page = inject(PageActions);
  readonly modalPage = inject<ModalPage<ChosenContact>>(ModalPage);
  link_cust = '';

  readonly list = new PagedList<ZudeCustContact>(
    25,
    ({ count, posStart }, keyword) => {
      const query = { cust_name: this.link_cust, keyword, count, posStart };
      return this.zude.getCommonUrlInfo<PageReply<ZudeCustContact>>(API_findCustUser, query);
    },
    '',
  );
  /** They keep what was typed until the contact is saved, also for another try. */
  private inputs = this.emptyInputs();

  async newCust() {
    const text = { title: '新增客户联系人', message: `客户名称:${this.link_cust}` };
    const typed = await this.page.prompt(text, this.inputs, complaint);
    if (!typed) return;
    const { cust_user, cust_phone } = typed;
    const contact = { cust_name: this.link_cust, cust_user, cust_phone };
    const saved = await this.page.send(
      () => this.zude.postCommonUrlInfo<ServerReply>(API_saveCustUser, contact),
      {
        done: '操作成功',
        refused: ({ message }) => `操作失败${message ?? ''}`,
        creates: `contact ${this.link_cust} ${cust_user} ${cust_phone}`,
        as: 'toast',
      },
    );
    // The contact may be there all the same.
    if (!saved) return void this.list.renew();
    this.inputs = this.emptyInputs();
    this.list.filter = cust_user;
    void this.list.reload();
  }

  private emptyInputs(): AlertInput[] {
    return [
      { name: 'cust_user', type: 'text', placeholder: '客户联系人' },
      { name: 'cust_phone', type: 'number', placeholder: '联系号码' },
    ];
  }
}

/** What keeps the dialog open. */
function complaint({ cust_user, cust_phone }: Typed) {
  if (!cust_user) return '客户联系人不能为空';
  if (!cust_phone) return '联系号码不能为空';
  return /^\d{1,12}$/.test(cust_phone) ? undefined : '电话号码只能输入12位以内的数字';
}
