import { Component, OnInit, inject } from '@angular/core';
import { FilterButton } from '../../../lists/filter-button';
import { TabStrip } from '../../../lists/tab-strip';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { DocumentsTab } from './documents-tab';
import { HubList } from './hub-list';
import { PlansTab } from './plans-tab';
import { SlipsTab } from './slips-tab';

/** What awaits to be sent, what is planned for it, and what leaves the warehouse. */
@Component({
  selector: 'page-out-plan',
  imports: [FilterButton, HubList, PAGE_PARTS, TabStrip],
  templateUrl: './out-plan.html',
  styleUrl: './out-plan.scss',
  providers: [PageActions, DocumentsTab, PlansTab, SlipsTab],
})
export class OutPlanPage implements OnInit {
  readonly documents = inject(DocumentsTab);
  readonly plans = inject(PlansTab);
  readonly slips = inject(SlipsTab);

  readonly tabs = [this.documents, this.plans, this.slips];
  readonly menus = ['出库任务', '调度管理', '出库一览'];
  tabIndex = 0;
  filtering = false;

  ngOnInit() {
    void this.documents.companies.ask();
    void this.slips.shipPower.ask();
    void this.plans.list.reload();
  }

  /** Also on return from a page that may have changed what is listed. */
  ionViewWillEnter() {
    void this.tabs[this.tabIndex].renew();
  }

  /** The tasks stay as they are, the other lists are asked for again. */
  selectPageMenu(index: number) {
    this.tabIndex = index;
    const { ofChosen } = this.documents;
    if (index === 1) void this.plans.show(ofChosen);
    if (index === 2) void this.slips.show(ofChosen);
  }

  /** By its filters again, whatever document was chosen. */
  search(tab: DocumentsTab | PlansTab | SlipsTab) {
    this.documents.choose();
    void tab.search();
  }
}
