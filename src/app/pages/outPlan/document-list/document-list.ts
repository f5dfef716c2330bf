import { Component, OnInit, inject } from '@angular/core';
import { FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { FilterButton } from '../../../lists/filter-button';
import { FilterMenu } from '../../../lists/filter-menu';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { RecordLines } from '../../../lists/record-lines';
import { Code, same } from '../../../models/codes';
import { CLOSED, typeArray } from '../../../models/logistics/codes';
import { DeliveryDocument } from '../../../models/logistics/document';
import { came } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { documentLines } from '../document-row';

const API_getDocList = '/api/v1/delivery/getDocList';
const closedInRed = ({ status }: DeliveryDocument) =>
  same(status, CLOSED) ? 'var(--ion-color-danger)' : undefined;
const ANY: Code = '-1';

/** Gives the document that an outbound slip belongs to. */
@Component({
  selector: 'page-document-list',
  imports: [FilterButton, FilterMenu, FlowChoice, FlowText, PAGE_PARTS, PickList, RecordLines],
  template: `
    <pick-list
      title="关联单据"
      placeholder="单据号"
      cancel="clear"
      empty="没有符合条件的单据"
      [list]="documents"
      (confirm)="page.close({ operation: 'select', selectInfo: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <filter-button slot="end" [on]="filtered" (click)="filtering = true" />
      <ng-template let-document><record-lines [lines]="lines" [record]="document" /></ng-template>
    </pick-list>

    <filter-menu [(open)]="filtering" (apply)="documents.reload()" (clear)="reset()">
      <flow-choice
        label="单据类型"
        valueKey="id"
        textKey="name"
        [options]="TYPES"
        [(value)]="documents.filter.type"
      />
      <flow-text label="单据号" placeholder="单据号" [(value)]="documents.filter.name" />
    </filter-menu>
  `,
})
export class DocumentListPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject(ModalPage);

  /** Which documents show at first. */
  type: Code = ANY;

  readonly documents = new PagedList(
    20,
    async (page, { name, type }) => {
      const query = { head: 1, name, type, ...page };
      const reply = came(
        await this.erp.getCommonUrlInfo<{
          documents?: DeliveryDocument[];
          totalCount?: number;
        }>(API_getDocList, query),
      );
      return { ...reply, rows: reply.documents };
    },
    { type: ANY, name: '' },
  );
  readonly lines = documentLines('单证状态：', closedInRed);
  readonly TYPES = typeArray;
  filtering = false;

  ngOnInit() {
    this.documents.filter.type = this.type;
  }

  get filtered() {
    const { documents, type } = this;
    return documents.askedOtherThan({ type: ANY }) && documents.askedOtherThan({ type });
  }

  reset() {
    this.documents.filter = { type: ANY, name: '' };
  }
}
