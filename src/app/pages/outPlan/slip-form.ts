import { Directive, OnInit, inject } from '@angular/core';
import { Answer } from '../../lists/answer';
import { InOut } from '../../models/logistics/slip';
import { Messages } from '../../navigation/messages';
import { ModalPage } from '../../navigation/modal-pages';
import { PageActions } from '../../navigation/page-actions';
import { Changes } from '../../navigation/unsaved';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { PickLists } from './pick-lists';

/** A modal page that fills in something of a slip. Its opener hears whether the slip has changed. */
@Directive()
export abstract class SlipForm implements OnInit {
  protected readonly erp = inject(WorkflowProvider);
  protected readonly actions = inject(PageActions);
  protected readonly pickLists = inject(PickLists);
  protected readonly messages = inject(Messages);
  private readonly page = inject(ModalPage);

  info!: InOut;
  protected operation: 'cancel' | 'refresh' = 'cancel';

  /** What the server has of it. */
  abstract readonly asked: Answer<unknown>;
  /** What is sent to the server. */
  protected abstract readonly query: object;
  private readonly changes = (this.page.changes = new Changes(() => this.entered));

  ngOnInit() {
    void this.asked.ask();
  }

  /** What its user fills in. */
  protected get entered(): object {
    return this.query;
  }

  /** The server has it as it is, or as it was sent. */
  protected keep(sent = this.entered) {
    this.changes.settle(sent);
  }

  /** Not while something is being sent: the opener would keep its old row. */
  async dismiss() {
    if (!this.actions.busy) await this.page.leave({ operation: this.operation });
  }

  protected close() {
    return this.page.close({ operation: this.operation });
  }
}
