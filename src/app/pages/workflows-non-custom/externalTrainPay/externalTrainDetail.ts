import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

interface Training {
  TITLE: string;
  WFORM_EXTERNA_TRAIN_ID: number;
}

/** What the page closes with. */
export type ChosenTraining =
  { operation: 'cancel' } | { operation: 'select'; selectTrainInfo: Training };

/** Chooses the approved training that is to be paid. */
@Component({
  selector: 'page-external-train-detail',
  imports: [PickList],
  template: `
    <pick-list
      title="外部培训申请信息"
      empty="没有已批准的外部培训申请"
      [searchable]="false"
      [list]="trainings"
      (confirm)="page.close({ operation: 'select', selectTrainInfo: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-training>{{ training.TITLE }}</ng-template>
    </pick-list>
  `,
})
export class externalTrainDetailPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<ChosenTraining>>(ModalPage);

  readonly trainings = new PagedList<Training>(
    Infinity,
    async () =>
      rowsIn(
        await this.erp.getCommonUrlInfo<Training[]>(
          '/api/v1/workflow/trainpay/getExternalTrainInfo',
        ),
      ),
    '',
  );
}
