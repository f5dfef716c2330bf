/*
 * Offers two searchable lists under tabs and hands the row picked to the opener's callback. Each
 * tab has a PagedList of its own, so `list` changes with `curType` while both keep their state. A
 * search asks the server for projects or opportunities and turns either into the common Row; a
 * pick closes the page after the callback has finished.
 */
import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { LocationcodeSelection } from '../../../models/outlay';
import { rowsIn } from '../../../models/server-reply';
import { Events } from '../../../navigation/events';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

type CodeType = LocationcodeSelection['type'];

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
interface Row extends LocationcodeSelection {
  note?: string;
}

/** Chooses the project or the sales opportunity that an expense is charged to. */
@Component({
  selector: 'page-locationcode-selector',
  imports: [PickList],
  templateUrl: './locationcode-selector.html',
})
export class LocationcodeSelectorPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly events = inject(Events);
  readonly stack = inject(PageStack);

  /**
   * Read at each request together with `h_people_id`, so both have to be set before a list is
   * asked.
   */
  time = '';
  h_people_id?: number | string;
  callback!: (selection: LocationcodeSelection) => Promise<unknown>;

  readonly tabs: { value: CodeType; text: string }[] = [
    { value: 'location', text: '项目号' },
    { value: 'funnel', text: '销售机会' },
  ];
  curType: CodeType = 'location';
  private readonly lists = {
    location: this.listOf((name) => this.projects(name)),
    funnel: this.listOf((name) => this.opportunities(name)),
  };

  /**
   * Goes out whether or not a row was picked, so it does not tell if anything was chosen.
   */
  ionViewDidLeave() {
    this.events.publish('leave_locationcode_select_events', '');
  }

  get list() {
    return this.lists[this.curType];
  }

  /** The text goes along to a list that has not been asked yet; afterwards each keeps its own. */
  segmentChanged(type: string) {
    // Read before `curType` changes, for `list` stands for the other tab afterwards.
    const { filter } = this.list;
    this.curType = type as CodeType;
    if (!this.list.touched) this.list.filter = filter;
  }

  async pickUp({ type, id, name }: Row) {
    // Awaited first: if the callback fails, the page stays open. `note` serves the display and is
    // not passed on.
    await this.callback({ type, id, name });
    await this.stack.pop();
  }

  private async projects(search: string) {
    const { time, h_people_id } = this;
    const rows = await this.erp.getProjectReports<Project>(time, h_people_id, search);
    return rowsIn(rows).map(({ id, project_num, service }): Row => {
      return { type: 'location', id, name: project_num, note: service };
    });
  }

  private async opportunities(search: string) {
    const { time, h_people_id } = this;
    const rows = await this.erp.getOpportunityReports<Opportunity>(time, h_people_id, search);
    return rowsIn(rows).map(({ id, funnel_no, name }): Row => {
      return { type: 'funnel', id, name: funnel_no, note: name };
    });
  }

  /** The server answers with the whole list at once. */
  private listOf(ask: (name: string) => Promise<Row[]>) {
    // An endless page size and an ignored position go together: `ask` cannot fetch a later part,
    // so a second page would repeat the same rows.
    return new PagedList<Row>(Infinity, (_page, name) => ask(name), '');
  }
}
