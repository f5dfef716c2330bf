import { Component, OnInit, inject } from '@angular/core';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { addIcons } from 'ionicons';
import { ellipseOutline, radioButtonOn } from 'ionicons/icons';
import { EmptyList } from '../../../lists/empty-list';
import { ListSearch } from '../../../lists/list-search';
import { PagedList, ScrollEvent } from '../../../lists/paged-list';
import { Segment } from '../../../lists/segment';
import { LocationcodeSelection } from '../../../models/outlay';
import { Events } from '../../../navigation/events';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

addIcons({ 'ellipse-outline': ellipseOutline, 'radio-button-on': radioButtonOn });

interface Project {
  id: number | string;
  project_num: string;
  service?: string;
}

interface Opportunity {
  id: number | string;
  funnel_no: string;
  name?: string;
}

/** A project or an opportunity, as the list shows it. */
interface Row {
  id: number | string;
  name: string;
  note?: string;
}

/** Chooses the project or the sales opportunity that an expense is charged to. */
@Component({
  selector: 'page-locationcode-selector',
  imports: [
    EmptyList,
    IonRefresher,
    IonRefresherContent,
    ListSearch,
    Segment,
    IonSegmentButton,
    PAGE_PARTS,
  ],
  templateUrl: './locationcode-selector.html',
  styleUrl: '../../../lists/pick-list.scss',
  styles: 'small { color: var(--quiet-text); }',
})
export class LocationcodeSelectorPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly events = inject(Events);
  private readonly stack = inject(PageStack);

  time = '';
  h_people_id?: number | string;
  callback!: (selection: LocationcodeSelection) => Promise<unknown>;

  name = '';
  curType: LocationcodeSelection['type'] = 'location';
  curSelection?: LocationcodeSelection;
  private readonly lists = {
    location: this.listOf(async (name) => {
      const rows = await this.erp.getProjectReports<Project>(this.time, this.h_people_id, name);
      return rows?.map(({ id, project_num, service }) => ({
        id,
        name: project_num,
        note: service,
      }));
    }),
    funnel: this.listOf(async (name) => {
      const rows = await this.erp.getOpportunityReports<Opportunity>(
        this.time,
        this.h_people_id,
        name,
      );
      return rows?.map(({ id, funnel_no, name: note }) => ({ id, name: funnel_no, note }));
    }),
  };

  ngOnInit() {
    void this.list.reload();
  }

  ionViewDidLeave() {
    this.events.publish('leave_locationcode_select_events', '');
  }

  get list() {
    return this.lists[this.curType];
  }

  segmentChanged(type: LocationcodeSelection['type']) {
    this.curType = type;
    if (!this.list.touched) void this.doRefresh();
  }

  async doRefresh(event?: ScrollEvent) {
    this.list.filter = this.name;
    await this.list.reload(event);
  }

  isChosen({ id }: Row) {
    return this.curSelection?.type === this.curType && this.curSelection.id === id;
  }

  choose({ id, name }: Row) {
    this.curSelection = { type: this.curType, id, name };
  }

  async pickUp() {
    await this.callback(this.curSelection!);
    await this.stack.pop();
  }

  /** The server answers with the whole list at once. */
  private listOf(ask: (name: string) => Promise<Row[] | undefined>) {
    return new PagedList<Row>(Infinity, async (_page, name) => ({ rows: await ask(name) }), '');
  }
}
