import { Component, inject } from '@angular/core';
import { FlowArea, FlowDate, FlowPick, FlowText } from '../../../../forms/field-rows';
import { FlowChoice } from '../../../../forms/flow-choice';
import { FlowMoney } from '../../../../forms/flow-money';
import { LineFrame } from '../../../../forms/line-frame';
import { RequiredMembers } from '../../../../forms/plain-record';
import { RecordLineEditor } from '../../../../forms/record-line-editor';
import { LocationcodeSelection, OUTLAY_TYPES, OutlayDetail } from '../../../../models/outlay';
import { PageStack } from '../../../../navigation/page-stack';

/** Edits one expense of a reimbursement. */
@Component({
  selector: 'page-subform-outlay',
  imports: [FlowArea, FlowChoice, FlowDate, FlowMoney, FlowPick, FlowText, LineFrame],
  templateUrl: './subform-outlay.html',
})
export class SubformOutlayPage extends RecordLineEditor<OutlayDetail> {
  private readonly pages = inject(PageStack);
  readonly types = OUTLAY_TYPES;
  readonly validOptions = new RequiredMembers(
    'outlay_date',
    'project_num',
    'outlay_type',
    'outlay_money',
    'outlay_qty',
    'description',
  );

  selectLocation() {
    void this.pages.push('LocationcodeSelectorPage', {
      time: this.form.outlay_date,
      h_people_id: this.instance.h_people_id,
      callback: async (selection: LocationcodeSelection) => this.changeProject(selection),
    });
  }

  private changeProject({ type, id, name }: LocationcodeSelection) {
    this.form.type = type === 'location' ? '0' : '1';
    this.form.n_locationcode_id = id;
    this.form.project_num = name;
  }
}
