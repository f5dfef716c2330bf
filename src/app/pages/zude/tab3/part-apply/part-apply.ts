import { Component, viewChild } from '@angular/core';
import { ListTabs } from '../../../../lists/list-tabs';
import { Code } from '../../../../models/codes';
import { PageActions } from '../../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../../navigation/page-parts';
import { GuardedPage } from '../../../../navigation/page-stack';
import { AppliedParts } from './applied-parts';
import { PartOffer } from './part-offer';

/** Applies for the spare parts of a fault event: first for each of them, then for all of them together. */
@Component({
  selector: 'page-part-apply',
  imports: [AppliedParts, ListTabs, PAGE_PARTS, PartOffer],
  providers: [PageActions],
  template: `
    <title-bar title="备件申请(事件单号:{{ event_id }})">
      <ion-toolbar><list-tabs [tabs]="tabs" [(tab)]="curStatus" /></ion-toolbar>
    </title-bar>
    <part-offer [class.shown]="curStatus === 'apply'" [event_id]="event_id" />
    <applied-parts
      [class.shown]="curStatus === 'verify'"
      [event_id]="event_id"
      [isHoliday]="isHoliday"
    />
  `,
  styles: `
    /* Each of them keeps its rows and what was typed while the other one shows. */
    part-offer,
    applied-parts {
      display: none;

      &.shown {
        display: contents;
      }
    }
  `,
})
export class PartApplyPage implements GuardedPage {
  private readonly applied = viewChild.required(AppliedParts);

  event_id: Code = '';
  /** 1: the event was opened outside working hours. */
  isHoliday: Code = '';

  readonly tabs = [
    { value: 'apply', title: '待申请', list: { reload: async () => true } },
    { value: 'verify', title: '待审核', list: { reload: () => this.applied().applied.ask() } },
  ];
  curStatus = 'apply';

  get changes() {
    return this.applied().changes;
  }
}
