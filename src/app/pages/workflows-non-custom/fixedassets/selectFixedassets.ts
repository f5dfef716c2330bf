import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { linesOf } from '../../../models/lines';
import { ModalPage } from '../../../navigation/modal-pages';
import { MoneyPipe } from '../../../pipes/money';
import type { RequestLine } from './buyDetail';

/** What the page closes with. */
export type ChosenRequest =
  { operation: 'cancel' } | { operation: 'select'; wformFixedassetDeId: string };

/** Chooses the request that something is ordered for. */
@Component({
  selector: 'page-select-fixedassets',
  imports: [MoneyPipe, PickList],
  template: `
    <pick-list
      title="选择请购明细"
      missing="请选择一条记录"
      empty="还没有请购明细"
      [searchable]="false"
      [list]="requests"
      (confirm)="choose($event)"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-line>
        <strong>规格型号:{{ line.specifications }}</strong>
        <small>描述:{{ line.assetName }}</small>
        <small>请购详细配置或说明:{{ line.detailedConfig }}</small>
        <small>
          预估单价:{{ line.univalence | money }} 数量:{{ line.qty }} 预估总价:{{
            line.total | money
          }}
        </small>
        <small>推荐厂商:{{ line.brand }}&nbsp; 联系方式:{{ line.contactInfo }}</small>
        <small>账期:{{ line.accountPeriod }} 质保:{{ line.qualityAssurance }}</small>
      </ng-template>
    </pick-list>
  `,
})
export class selectFixedassetsPage {
  readonly page = inject<ModalPage<ChosenRequest>>(ModalPage);
  /** The form's own lines, also those that the server does not know yet. */
  wFormFixedassetsDeList?: RequestLine[];

  readonly requests = new PagedList<RequestLine>(
    Infinity,
    async () => ({ rows: linesOf(this.wFormFixedassetsDeList) }),
    '',
  );

  choose({ wformFixedassetDeId }: RequestLine) {
    void this.page.close({
      operation: 'select',
      wformFixedassetDeId: String(wformFixedassetDeId ?? ''),
    });
  }
}
