import { Component, input } from '@angular/core';
import { CompareRows } from '../compare-rows';
import { FormEntries } from '../deals/form-entries';
import { FREE } from '../field-row';
import { FORM_PARTS } from '../form-parts';
import { WorkflowAttachmentComponent } from '../workflow-attachment/workflow-attachment';
import { WorkflowAttachment2Component } from '../workflow-attachment2/workflow-attachment2';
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
    FormEntries,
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
}
