import { Component, inject } from '@angular/core';
import { FlowArea } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { LineFrame } from '../../../forms/line-frame';
import { APPROVED, REJECTED } from '../../../models/products/product';
import { ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { GuardedPage } from '../../../navigation/page-stack';
import { Changes } from '../../../navigation/unsaved';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

/** Approves or rejects products or their relations, or withdraws an approval. */
@Component({
  selector: 'page-verify-product',
  imports: [FlowArea, FlowChoice, LineFrame, PAGE_PARTS],
  template: `
    <line-frame editable [title]="title" (save)="doSubmit()">
      @if (reviewing) {
        <flow-choice label="审核结果：" [options]="RESULTS" [(value)]="verifyId" />
      }
      <flow-area label="审核意见：" [(value)]="description" />
      <ion-button beside fill="outline" (click)="leave()">取消</ion-button>
    </line-frame>
  `,
  providers: [PageActions],
})
export class VerifyProductPage implements GuardedPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);

  title = '';
  /** Where the decision goes, with what it is about. */
  url = '';
  action = '';
  fromtab?: string;
  callback?: (fromtab?: string) => void;
  /** Hears the new state before the lists behind have come again. */
  decided?: (state: string) => void;

  readonly RESULTS = [
    { value: 'Y', text: '通过' },
    { value: 'N', text: '否决' },
  ];
  verifyId = 'Y';
  description = '';
  readonly changes = new Changes(() => [this.verifyId, this.description]);

  get reviewing() {
    return this.action !== '取消审核';
  }

  leave() {
    this.changes.settle();
    return this.actions.leave();
  }

  async doSubmit() {
    const { description } = this;
    const verifyId = this.reviewing ? this.verifyId : 'N';
    if (verifyId === 'N' && !description) {
      const what = this.reviewing ? '审核否决时' : '取消审核时';
      return this.actions.alert(`${what}，必须输入审核意见！`);
    }
    const done = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(this.url, '', { verifyId, description }),
      { failed: '保存失败', as: { failed: 'toast' } },
    );
    if (!done) return;
    this.decided?.(verifyId === 'Y' ? APPROVED : REJECTED);
    await this.leave();
    this.callback?.(this.fromtab);
  }
}
