/*
 * Edits one seller's share in a frame whose save and leave events go to ModalLineEditor's methods.
 * The person is typed in or chosen from a modal list, and both ways keep `share_man` and
 * `person_id` in step. The slider moves by whole per cents, so three equal sellers come to 33, 33
 * and 34; it stores a number where a fresh line holds the text '100'.
 */
import { Component, inject } from '@angular/core';
import type { ChosenPerson } from '../../../components/person-list/person-list';
import { FlowNote, FlowText } from '../../../forms/field-rows';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { Check } from '../../../models/checks';
import { ModalPages } from '../../../navigation/modal-pages';
import { SaleShare } from './share-line';

/** Edits one person's share. */
@Component({
  selector: 'page-project-saledetail',
  imports: [FlowNote, FlowText, LineFrame],
  template: `
    <line-frame title="分摊人员信息" editable (save)="saveCurrentForm()" (leave)="dismiss()">
      <flow-text
        label="分摊人员"
        placeholder="请选择"
        required
        [value]="form.share_man"
        (valueChange)="typeName($event)"
        (pick)="selectPerson()"
      />
      <flow-note label="分摊比例" required [value]="(form.share_per || 0) + '%'" />
      <label>
        0
        <input
          #share
          type="range"
          min="0"
          max="100"
          aria-label="分摊比例"
          [value]="form.share_per || 0"
          (input)="form.share_per = share.valueAsNumber"
        />
        100
      </label>
    </line-frame>
  `,
  styles: `
    label {
      display: flex;
      align-items: center;
      gap: 12px;
      padding: 6px 16px;
      font-size: 15px;
      color: var(--quiet-text);
    }

    input {
      flex: 1;
      min-width: 0;
      height: 44px;
      accent-color: var(--ion-color-primary);
    }
  `,
})
export class projectSaledetailPage extends ModalLineEditor<SaleShare> {
  private readonly modals = inject(ModalPages);

  /**
   * Asks for a name, not for a `person_id`, which a typed name leaves empty.
   */
  readonly checks: Check<SaleShare>[] = [
    ['share_man', '请选择分摊人员!'],
    ['share_per', '请填写分摊比例!'],
  ];

  /** A typed name is no longer that of the person who was chosen. */
  typeName(name: unknown) {
    // Clearing the id keeps a typed name from being saved with the id of someone else.
    Object.assign(this.form, { share_man: name, person_id: '' });
  }

  async selectPerson() {
    const chosen = await this.modals.open<ChosenPerson>('PersonSelectPage', {
      title: '选择分摊人员',
    });
    // A modal closed without a choice leaves the form as it was; `?.` covers an answer that is
    // undefined.
    if (chosen?.operation !== 'select') return;
    this.form.person_id = chosen.dis_h_people_id;
    this.form.share_man = chosen.dis_h_people_name;
  }
}
