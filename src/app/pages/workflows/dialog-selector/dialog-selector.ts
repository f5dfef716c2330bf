import { Component, OnInit, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { funnelOutline } from 'ionicons/icons';
import { FilterMenu } from '../../../lists/filter-menu';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { DialogField, DialogFilter, DialogRow } from '../../../models/dialog';
import { Events } from '../../../navigation/events';
import { Messages } from '../../../navigation/messages';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

addIcons({ 'funnel-outline': funnelOutline });

/** Chooses the value of a dialog field from the server's list and hands it to the field. */
@Component({
  selector: 'page-dialog-selector',
  imports: [FilterMenu, PAGE_PARTS, PickList],
  templateUrl: './dialog-selector.html',
  styleUrl: './dialog-selector.scss',
})
export class DialogSelectorPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly events = inject(Events);
  private readonly messages = inject(Messages);
  private readonly stack = inject(PageStack);

  field!: DialogField;
  callback?: (row: DialogRow) => Promise<unknown>;
  filtering = false;
  list!: PagedList<DialogRow>;

  ngOnInit() {
    this.list = new PagedList<DialogRow>(
      20,
      (query, where) => this.erp.getDialogData(this.field.dialogurl ?? '', { ...query, where }),
      filterText(this.field.dialogSearches),
      (failure) => void this.messages.toast(failure, 2000),
    );
  }

  ionViewDidLeave() {
    this.events.publish('leave_dialog_select_events', '');
  }

  search() {
    this.list.filter = filterText(this.field.dialogSearches);
    void this.list.reload();
  }

  async choose(row?: DialogRow) {
    if (!row) {
      this.erp.toastShow('请选择一条记录');
      return;
    }
    await this.callback?.(structuredClone(row));
    await this.leave();
  }

  leave() {
    return this.stack.pop();
  }
}

/** "title:华$$no:". What separates the filters cannot be part of one, nor can one end in half of it. */
export function filterText(filters: DialogFilter[] = []) {
  return filters
    .map(({ sql, value }) => `${sql}:${(value ?? '').replace(/\$\$+|\$$/g, '')}`)
    .join('$$');
}
