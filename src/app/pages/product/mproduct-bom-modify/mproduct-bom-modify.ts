import { Component, OnInit, inject } from '@angular/core';
import { FREE, SHOWN } from '../../../forms/field-row';
import { FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { LineFrame } from '../../../forms/line-frame';
import { amountIn } from '../../../models/amounts';
import { Code } from '../../../models/codes';
import { BomProduct } from '../../../models/products/relations';
import { ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { GuardedPage } from '../../../navigation/page-stack';
import { Changes } from '../../../navigation/unsaved';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_MPRODUCT_SAVE_BOM = '/api/v1/mproduct/modifyBom';

type Line = Pick<BomProduct, 'bomproducttype' | 'bomqty' | Limit>;
type Limit = 'bomqtymin' | 'bomqtymax' | 'bomqtyinc';

/** What is wrong with them. The remainder is that of plain numbers: 0.3 is no multiple of 0.1. */
export function complaintAbout({ bomqtymin, bomqtymax, bomqtyinc }: Pick<Line, Limit>) {
  const [min, max, step] = [bomqtymin, bomqtymax, bomqtyinc].map(amountIn);
  if (max < min) return '最大数量不能小于最小数量';
  if (max < step) return '最大数量不能小于增量';
  return max % step === 0 ? '' : '最大数必须为增量的倍数';
}

/** How many of a component belong to a product. */
@Component({
  selector: 'page-mproduct-bom-modify',
  imports: [FlowChoice, FlowText, LineFrame, PAGE_PARTS],
  template: `
    <line-frame editable [title]="'修改' + bomInfo.name" (save)="doSubmit()">
      <flow-choice
        label="类型："
        [right]="bomproducttypeFlag ? SHOWN : FREE"
        [options]="TYPES"
        [(value)]="form.bomproducttype"
      />
      @for (row of AMOUNTS; track row[1]) {
        <flow-text
          type="number"
          [label]="row[0]"
          [value]="form[row[1]]"
          (valueChange)="modifyNum(row[1], $event)"
        />
      }
      <flow-text type="number" label="增量：" [(value)]="form.bomqtyinc" />
      <ion-button beside fill="outline" (click)="leave()">取消</ion-button>
    </line-frame>
  `,
  providers: [PageActions],
})
export class MproductBomModifyPage implements OnInit, GuardedPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);

  bomInfo!: BomProduct;
  fromtab = '';
  callback?: (fromtab: string) => void;

  readonly FREE = FREE;
  readonly SHOWN = SHOWN;
  readonly TYPES = [
    { value: 'A', text: 'Alternative' },
    { value: 'S', text: '标配' },
    { value: 'O', text: '可选' },
  ];
  readonly AMOUNTS = [
    ['数量：', 'bomqty'],
    ['最小数量：', 'bomqtymin'],
    ['最大数量：', 'bomqtymax'],
  ] as const;

  form: Line = {};
  readonly changes = new Changes(() => this.form);

  ngOnInit() {
    const { bomproducttype, bomqty, bomqtymin, bomqtymax, bomqtyinc } = this.bomInfo;
    this.form = { bomproducttype, bomqty, bomqtymin, bomqtymax, bomqtyinc };
  }

  leave() {
    this.changes.settle();
    return this.actions.leave();
  }

  get bomproducttypeFlag() {
    return this.bomInfo.sku === 'CFC';
  }

  /** What is standard comes in one quantity only. */
  modifyNum(member: 'bomqty' | 'bomqtymin' | 'bomqtymax', value: unknown) {
    const number = value as Code;
    this.form[member] = number;
    if (this.form.bomproducttype === 'S')
      Object.assign(this.form, { bomqty: number, bomqtymin: number, bomqtymax: number });
  }

  async doSubmit() {
    const complaint = complaintAbout(this.form);
    if (complaint) return this.actions.toast(complaint);
    const query = { m_bomproduct_id: this.bomInfo.bomid, ...this.form };
    const saved = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_MPRODUCT_SAVE_BOM, '', query),
      { failed: '保存失败', as: 'toast' },
    );
    if (!saved) return;
    // It may be changed once more before its list has come again.
    Object.assign(this.bomInfo, this.form);
    await this.leave();
    this.callback?.(this.fromtab);
  }
}
