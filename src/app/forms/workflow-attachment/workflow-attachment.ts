/*
 * Shows a flow's attachments for reading only, since its rows are not made removable. The id
 * steers everything: without one nothing is drawn or asked for, another id makes the list ask
 * again, and as text it names the folder of the copies.
 */
import { Component, computed, inject, input } from '@angular/core';
import { FlowGroup } from '../flow-group';
import { isThere } from '../../models/codes';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { AttachmentList, RecordKey } from './attachment-list';
import { AttachmentRows } from './attachment-rows';

const API_queryAttachment = '/api/v1/workflow/query/inspectAttach';

/** The attachments of a flow; a new one has none before it is saved. */
@Component({
  selector: 'workflow-attachment',
  imports: [AttachmentRows, FlowGroup],
  template: `
    @if (saved()) {
      <flow-group title="附件信息">
        <attachment-rows [list]="attachmentList" [folder]="'' + w_flow_instance_id()" />
      </flow-group>
    }
  `,
})
export class WorkflowAttachmentComponent {
  private readonly erp = inject(WorkflowProvider);
  readonly w_flow_instance_id = input<RecordKey>('');

  readonly saved = computed(() => isThere(this.w_flow_instance_id()));
  /**
   * Stands below saved because fields are initialised in order and the list is handed that signal.
   */
  readonly attachmentList = new AttachmentList(this.saved, () =>
    this.erp.getCommonUrlInfo(API_queryAttachment, {
      w_flow_instance_id: this.w_flow_instance_id(),
    }),
  );
}
