import { Component, input } from '@angular/core';
import { moneyText } from '../../pipes/money';
import { CompareRows } from '../compare-rows';
import { FREE } from '../field-row';
import { FORM_PARTS } from '../form-parts';
import { WorkflowAttachmentComponent } from '../workflow-attachment/workflow-attachment';
import { WorkflowAttachment2Component } from '../workflow-attachment2/workflow-attachment2';
import { ProjectEntry } from './project-entries';
import { ProjectFormPage } from './project-form-page';
import { ProjectNumbers } from './project-numbers';

/**
 * The body of a project's form: the contract, what stands behind it, and its files. Rows of the page's own stand
 * below the contract's, and a button in its title as `heading`.
 */
@Component({
  selector: 'project-body',
  imports: [
    CompareRows,
    FORM_PARTS,
    ProjectNumbers,
    WorkflowAttachmentComponent,
    WorkflowAttachment2Component,
  ],
  templateUrl: './project-body.html',
})
export class ProjectBody {
  readonly page = input.required<ProjectFormPage>();
  readonly free = FREE;
  /** The comparison with the project that this one goes on from. */
  compares = false;

  /** The sums beside an entry. */
  notesOf({ sums = [], always }: ProjectEntry) {
    const forms = this.page().forms!;
    if (!always && !Number(forms[sums[0]?.[1]] ?? 0)) return [];
    return sums.map(([caption, member]) => caption + moneyText(forms[member], '￥'));
  }
}
