import { AfterViewInit, Component, inject, viewChildren } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { home, list, newspaper, personCircle } from 'ionicons/icons';
import { Screen } from '../../device/screen';
import { Events } from '../../navigation/events';
import { MainTabs, TICKET_TAB, WORKFLOW_TAB } from '../../navigation/main-tabs';
import { Overlays } from '../../navigation/overlays';
import { PageName } from '../../navigation/page-registry';
import { PageStackOutlet } from '../../navigation/page-stack';

addIcons({ home, list, newspaper, 'person-circle': personCircle });

/** The main screen: four tabs, each with pages of its own above it. */
@Component({
  selector: 'page-nav',
  imports: [IonIcon, PageStackOutlet],
  templateUrl: './nav.html',
  styleUrl: './nav.scss',
})
export class NavPage implements AfterViewInit {
  private readonly events = inject(Events);
  private readonly screen = inject(Screen);
  private readonly overlays = inject(Overlays);
  readonly tabs = inject(MainTabs);
  /** For the inbox, which shows first. */
  firstRows?: Promise<unknown>;
  private readonly outlets = viewChildren(PageStackOutlet);

  readonly pages: { title: string; component: PageName; icon: string }[] = [
    { title: '首页', component: 'HomePage', icon: 'home' },
    { title: '流程管理', component: 'WorkflowListPage', icon: 'list' },
    { title: '工单', component: 'ZudeTicketPage', icon: 'newspaper' },
    { title: '我的', component: 'ProfilePage', icon: 'person-circle' },
  ];

  constructor() {
    this.tabs.selected = WORKFLOW_TAB;
    this.events.replace('nav:changeTab', (tab: number | string) => this.changeTab(Number(tab)));
  }

  ngAfterViewInit() {
    this.show(WORKFLOW_TAB, { firstRows: this.firstRows });
  }

  /** Only on the tabs' first pages, and not where somebody types in the little room above the keyboard. */
  get barShown() {
    return (this.tabs.stack?.depth ?? 1) <= 1 && !this.screen.keyboardOpen;
  }

  async select(index: number) {
    // Without the network the tab's first page may not have come: the next tap asks again.
    if (index === this.tabs.selected && this.tabs.stack?.depth) return;
    // A page that is left is drawn no longer: its menu would stay.
    if (this.overlays.any && !(await this.overlays.leaveAll())) return;
    const left = this.tabs.stack;
    this.tabs.selected = index;
    const known = this.show(index);
    // The inbox must hear which of its lists to show before it learns that it is shown.
    queueMicrotask(() => {
      left?.turn(false);
      if (known) this.tabs.stack?.turn(true);
    });
  }

  private changeTab(tab: number) {
    if (tab === WORKFLOW_TAB) {
      void this.select(WORKFLOW_TAB);
      this.events.publish('workflow:changeTab', '', Date.now());
    } else if (tab === TICKET_TAB) {
      // A page that shows already must look for its waiting message all the same.
      if (this.tabs.selected === TICKET_TAB) this.tabs.stack?.turn(true);
      else void this.select(TICKET_TAB);
    }
  }

  /** A tab's first page is made when it is first selected. */
  private show(index: number, inputs = {}) {
    const { stack } = this.outlets()[index];
    this.tabs.stack = stack;
    if (stack.depth) return true;
    void stack.setRoot(this.pages[index].component, inputs);
    return false;
  }
}
