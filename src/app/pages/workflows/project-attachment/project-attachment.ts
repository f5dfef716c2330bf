import { Component } from '@angular/core';
import { WorkflowAttachment2Component } from '../../../forms/workflow-attachment2/workflow-attachment2';
import { PAGE_PARTS } from '../../../navigation/page-parts';

type Key = number | string | null;

/** The files of one business record, to read. */
@Component({
  selector: 'page-project-attachment',
  imports: [PAGE_PARTS, WorkflowAttachment2Component],
  template: `
    <title-bar [title]="title" />
    <ion-content>
      <workflow-attachment2
        [w_flow_definite_id]="w_flow_definite_id"
        [t_type]="t_type || '0'"
        [t_keyvalue]="t_keyvalue"
      />
    </ion-content>
  `,
})
export class projectAttachmentPage {
  title = '';
  t_keyvalue?: Key = '';
  /** Tells apart what is filed under the same key. */
  t_type?: Key = '';
  w_flow_definite_id?: Key = '';
}
