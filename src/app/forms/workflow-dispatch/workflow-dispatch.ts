/*
 * Picking opens a page whose answer is split: the id goes out to the parent, while the name stays
 * here to fill the row.
 */
import { Component, inject, input, output } from '@angular/core';
import { FREE } from '../field-row';
import { FlowPick } from '../field-rows';
import { FlowGroup } from '../flow-group';
import { FlowButton } from '../../models/flow';
import { ModalPages } from '../../navigation/modal-pages';
import type { ChosenPerson } from '../../components/person-list/person-list';

/** Chooses the person to forward a flow to; shows itself only beside a button "转发". */
@Component({
  selector: 'workflow-dispatch',
  imports: [FlowGroup, FlowPick],
  template: `
    @if (canForward) {
      <flow-group title="转发人员">
        <flow-pick label="人员名称" [right]="free" [value]="dis_h_people_name" (pick)="choose()" />
      </flow-group>
    }
  `,
})
export class WorkflowDispatchComponent {
  private readonly modals = inject(ModalPages);
  readonly actions = input<FlowButton[]>([]);
  readonly dispatchOut = output<string>();
  /** Also where the flow's own record is locked. */
  readonly free = FREE;
  dis_h_people_name = '';

  /**
   * Goes by the exact text, so an empty list or any other wording hides the whole group.
   */
  get canForward() {
    return this.actions().some((action) => action.text === '转发');
  }

  async choose() {
    const chosen = await this.modals.open<ChosenPerson>('DispatchSelectPage');
    // A page closed without a choice ends here: nothing is emitted and the person chosen before
    // stays.
    if (chosen?.operation !== 'select') return;
    this.dispatchOut.emit(chosen.dis_h_people_id);
    this.dis_h_people_name = chosen.dis_h_people_name;
  }
}
