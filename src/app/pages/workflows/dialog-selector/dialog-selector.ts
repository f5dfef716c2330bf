import { Component, OnInit, inject } from '@angular/core';
import { FlowText } from '../../../forms/field-rows';
import { FilterButton } from '../../../lists/filter-button';
import { FilterMenu } from '../../../lists/filter-menu';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { isThere } from '../../../models/codes';
import { DialogField, DialogFilter, DialogRow } from '../../../models/dialog';
import { linesOf } from '../../../models/lines';
import { Events } from '../../../navigation/events';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

/** Chooses the value of a dialog field from the server's list and hands it to the field. */
@Component({
  selector: 'page-dialog-selector',
  imports: [FilterButton, FilterMenu, FlowText, PAGE_PARTS, PickList],
  templateUrl: './dialog-selector.html',
  styleUrl: './dialog-selector.scss',
})
export class DialogSelectorPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly events = inject(Events);
  private readonly stack = inject(PageStack);

  field!: DialogField;
  callback?: (row: DialogRow) => Promise<unknown>;
  filtering = false;
  list!: PagedList<DialogRow, DialogFilter[]>;
  readonly linesOf = linesOf;

  ngOnInit() {
    const { dialogurl, dialogSearches } = this.field;
    this.list = new PagedList(
      20,
      (page, filters) => {
        const query = { ...page, where: filterText(filters) };
        return this.erp.getDialogData<DialogRow>(dialogurl ?? '', query);
      },
      // The opener's own records: what is typed stays in them.
      linesOf(dialogSearches),
    );
  }

  ionViewDidLeave() {
    this.events.publish('leave_dialog_select_events', '');
  }

  get filtered() {
    return this.list.asked.some(({ value }) => isThere(value));
  }

  reset() {
    for (const filter of this.list.filter) filter.value = '';
  }

  async choose(row: DialogRow) {
    await this.callback?.(structuredClone(row));
    await this.leave();
  }

  leave() {
    return this.stack.pop();
  }
}

/** "title:华$$no:". What separates the filters cannot be part of one, nor can one end in half of it. */
export function filterText(filters: DialogFilter[]) {
  return filters
    .map(({ sql, value }) => `${sql}:${String(value ?? '').replace(/\$\$+|\$$/g, '')}`)
    .join('$$');
}
