import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FlowGroup } from '../flow-group';
import { isThere } from '../../models/codes';
import { InspectAttachment } from '../../models/flow';
import { ServerReply } from '../../models/server-reply';
import { readable } from '../../navigation/messages';
import { ModalPages } from '../../navigation/modal-pages';
import { PageActions } from '../../navigation/page-actions';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { UploadedFile } from '../../components/file-upload/file-upload';
import { AttachmentList, RecordKey } from '../workflow-attachment/attachment-list';
import { AttachmentRows } from '../workflow-attachment/attachment-rows';

const API_queryAttachment = '/api/v1/workflow/query/inspectAttach2';
const API_deleteAttachment = '/api/v1/workflow/form/deleteAttachment';

/** The purchase enquiry shows two groups, told apart by their category. */
const TITLES: Record<string, string> = { '52/0': '申请附件', '52/1': '询价附件' };

/** The attachments of one business record, to which the user may add and from which they may delete. */
@Component({
  selector: 'workflow-attachment2',
  imports: [AttachmentRows, FlowGroup, IonButton],
  providers: [PageActions],
  templateUrl: './workflow-attachment2.html',
})
export class WorkflowAttachment2Component {
  private readonly erp = inject(WorkflowProvider);
  private readonly modals = inject(ModalPages);
  private readonly actions = inject(PageActions);

  readonly w_flow_definite_id = input<RecordKey>('');
  readonly t_type = input<RecordKey>('');
  readonly t_keyvalue = input<RecordKey>('');
  /** The user may add and delete. */
  readonly addFile = input(false);

  private readonly keys = computed(() => ({
    t_keyvalue: this.t_keyvalue(),
    t_type: this.t_type(),
    w_flow_definite_id: this.w_flow_definite_id(),
  }));
  readonly title = computed(
    () => TITLES[`${this.w_flow_definite_id()}/${this.t_type()}`] ?? '附件信息',
  );
  readonly folder = computed(() => `${this.w_flow_definite_id()}_${this.t_keyvalue()}`);

  /** A file without a whole key would be filed under no record. */
  readonly known = computed(() => Object.values(this.keys()).every(isThere));
  readonly attachmentList = new AttachmentList(this.known, () =>
    this.erp.getCommonUrlInfo(API_queryAttachment, this.keys()),
  );

  async showAddModal() {
    const added = await this.modals.open<UploadedFile>('FileUploadPage', this.keys());
    const attachment = added?.inspectAttachment;
    if (attachment) this.attachmentList.change((rows) => [...rows, attachment]);
    // It may be there all the same, when its answer got lost.
    else void this.attachmentList.ask();
  }

  readonly isDeleting = (row: InspectAttachment) => this.actions.isBusyWith(row);

  async deleteLine(row: InspectAttachment) {
    if (this.isDeleting(row)) return;
    const { n_inspect_attachment_id: id } = row;
    const request = () =>
      this.erp.deleteCommonUrlInfo<ServerReply>(API_deleteAttachment, {
        n_inspect_attachment_id: id,
      });
    const deleted = await this.actions.send(request, {
      failed: readable,
      title: '删除失败',
      refused: ({ message }) => message ?? '',
      indicator: false,
      row,
    });
    if (deleted) {
      this.attachmentList.change((rows) =>
        rows.filter((other) => other.n_inspect_attachment_id !== id),
      );
    }
    // It may be gone all the same.
    else void this.attachmentList.ask();
  }
}
