import { Directive } from '@angular/core';
import { FREE } from '../../../forms/field-row';
import { PricedLineEditor } from '../../../forms/priced-line-editor';
import { RecordRow, RowTraits } from '../../../forms/record-rows';
import { Check } from '../../../models/checks';
import { Code } from '../../../models/codes';

/** Something that is bought for the company itself. */
export interface PurchaseLine {
  /** The request's own key, which its orders carry, too; none until the server has stored it. */
  wformFixedassetDeId?: Code;
  specifications: string;
  assetName: string;
  detailedConfig: string;
  /** The price of one. */
  univalence: Code;
  qty: Code;
  total?: Code;
  /** Who makes or supplies it. */
  brand: string;
  accountPeriod: string;
  qualityAssurance: string;
}

/** What no purchase may lack, in the order in which it is asked for. */
const REQUIRED: (keyof PurchaseLine & string)[] = [
  'specifications',
  'assetName',
  'detailedConfig',
  'univalence',
  'qty',
  'brand',
  'accountPeriod',
  'qualityAssurance',
];

/** Rows to type in. */
export const TEXT: RowTraits<unknown> = { right: () => FREE };
export const NUMBER: RowTraits<unknown> = { ...TEXT, kind: 'number' };

/** Edits a request or an order. */
@Directive()
export abstract class PurchaseLineEditor<Line extends PurchaseLine> extends PricedLineEditor<Line> {
  abstract readonly title: string;
  abstract readonly rows: RecordRow<Line>[];
  /** What is asked for last. */
  abstract readonly lastRequired: keyof Line & string;

  get checks(): Check<Line>[] {
    return [...REQUIRED, this.lastRequired].map((member) => {
      const [label] = this.rows.find(([, shown]) => shown === member)!;
      return [member, `请填写${label}!`];
    });
  }
}
