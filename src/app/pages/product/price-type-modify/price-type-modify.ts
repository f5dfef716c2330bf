import { Component, inject } from '@angular/core';
import { FlowChoice } from '../../../forms/flow-choice';
import { LineFrame } from '../../../forms/line-frame';
import { Code } from '../../../models/codes';
import { ValueName } from '../../../models/products/product';
import { ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { GuardedPage } from '../../../navigation/page-stack';
import { Changes } from '../../../navigation/unsaved';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_UPDATE_PRICE_TYPE = '/api/v1/mproduct/updatePriceType';

/** Gives products another price type, another kind, or both. */
@Component({
  selector: 'page-price-type-modify',
  imports: [FlowChoice, LineFrame, PAGE_PARTS],
  template: `
    <line-frame editable title="设置产品报价类别和分类" (save)="doSubmit()">
      <flow-choice
        label="产品报价类别"
        textKey="name"
        none="0"
        [options]="priceTypeInfo"
        [(value)]="price_type"
      />
      <flow-choice label="分类" textKey="name" none="0" [options]="kindInfo" [(value)]="kind" />
      <ion-button beside fill="outline" (click)="leave()">取消</ion-button>
    </line-frame>
  `,
  providers: [PageActions],
})
export class PriceTypeModifyPage implements GuardedPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);

  /** The products, parted by commas. */
  ids = '';
  priceTypeInfo: ValueName[] = [];
  kindInfo: ValueName[] = [];

  /** "0" changes nothing. */
  price_type: Code = '0';
  kind: Code = '0';
  readonly changes = new Changes(() => [this.price_type, this.kind]);

  leave() {
    this.changes.settle();
    return this.actions.leave();
  }

  async doSubmit() {
    const { ids, price_type, kind } = this;
    if (price_type === '0' && kind === '0') return this.actions.alert('请选择产品报价类别或者分类');
    const query = { ids, price_type, kind };
    const saved = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_UPDATE_PRICE_TYPE, '', query),
      { as: 'toast' },
    );
    if (saved) await this.leave();
  }
}
