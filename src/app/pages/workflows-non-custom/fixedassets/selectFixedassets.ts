/*
 * Shows the request lines of a form in a pick list and closes with the key of the chosen one. The
 * opener hands over the lines, the list loads them from memory, and confirming or leaving closes
 * the modal with one of the two operations.
 */
import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { ModalPage } from '../../../navigation/modal-pages';
import { moneyText } from '../../../pipes/money';
import type { RequestLine } from './buyDetail';

/**
 * Each inner list is one group of labelled texts. Prices go through a function, so that they
 * appear as money rather than as the raw value.
 */
const LINES: RecordText<RequestLine>[][] = [
  [['规格型号:', 'specifications']],
  [['描述:', 'assetName']],
  [['请购详细配置或说明:', 'detailedConfig']],
  [
    ['预估单价:', ({ univalence }) => moneyText(univalence)],
    ['数量:', 'qty'],
    ['预估总价:', ({ total }) => moneyText(total)],
  ],
  [
    ['推荐厂商:', 'brand'],
    ['联系方式:', 'contactInfo'],
  ],
  [
    ['账期:', 'accountPeriod'],
    ['质保:', 'qualityAssurance'],
  ],
];

/** What the page closes with. */
export type ChosenRequest =
  { operation: 'cancel' } | { operation: 'select'; wformFixedassetDeId: string };

/** Chooses the request that something is ordered for. */
@Component({
  selector: 'page-select-fixedassets',
  imports: [PickList, RecordLines],
  template: `
    <pick-list
      title="选择请购明细"
      [emptyTap]="wFormFixedassetsDeList ? 'tells-anyway' : 'tells'"
      empty="还没有请购明细"
      [searchable]="false"
      [list]="requests"
      (confirm)="choose($event)"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-line><record-lines [lines]="LINES" [record]="line" /></ng-template>
    </pick-list>
  `,
})
export class selectFixedassetsPage {
  readonly page = inject<ModalPage<ChosenRequest>>(ModalPage);
  /**
   * A template reaches members of its class only, not constants of the module.
   */
  readonly LINES = LINES;
  /** The form's own lines, also those that the server does not know yet. */
  wFormFixedassetsDeList?: RequestLine[];

  /**
   * The loader reads the field when it runs, not when the page is constructed, so lines that are
   * handed over after construction are still found.
   */
  readonly requests = new PagedList<RequestLine>(
    Infinity,
    async () => this.wFormFixedassetsDeList ?? [],
    '',
  );

  /**
   * A key of 12 leaves as "12", and a missing one as an empty text. The purchase page goes on with
   * the empty text, as it stops only at undefined.
   */
  choose({ wformFixedassetDeId }: RequestLine) {
    void this.page.close({
      operation: 'select',
      wformFixedassetDeId: String(wformFixedassetDeId ?? ''),
    });
  }
}
