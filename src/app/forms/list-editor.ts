import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  TemplateRef,
  booleanAttribute,
  contentChild,
  inject,
  input,
  output,
} from '@angular/core';
import { linesOf } from '../models/lines';
import { Events } from '../navigation/events';
import { PAGE_PARTS } from '../navigation/page-parts';
import { PageName } from '../navigation/page-registry';
import { PageStack } from '../navigation/page-stack';
import { FLOW_ACTIONS, FlowActions } from './flow-actions';
import { HAND_BACK } from './line-editors';
import { LineList } from './line-list';
import { ShownSum, SumFooter } from './sum-footer';

type Line = Record<string, unknown>;

/**
 * A page that edits a list of its opener's record, each line in a modal page of its own:
 * `<list-editor title="服务业绩分摊" section="服务业绩分摊" editor="projectSaledetailPage" canEdit
 *    [record]="forms" member="wFormContractSaleList" [fresh]="freshLine" [handBack]="forms" [sums]="sums">
 *    <ng-template let-line><h3>{{ line.share_man }}</h3><strong end>{{ line.share_per }}%</strong></ng-template>
 *  </list-editor>`
 * The opener hears of 保存 only, through its `ListEditors`.
 */
@Component({
  selector: 'list-editor',
  imports: [LineList, NgTemplateOutlet, PAGE_PARTS, SumFooter],
  template: `
    <title-bar [title]="title()" />
    <ion-content>
      <line-list
        [title]="section()"
        [lines]="lines"
        [editable]="canEdit()"
        (open)="edit($event)"
        (remove)="remove($event)"
      >
        <ng-template let-line>
          <ng-container *ngTemplateOutlet="row(); context: { $implicit: line }" />
        </ng-template>
      </line-list>
    </ion-content>
    <ion-footer>
      <sum-footer [sums]="sums()" />
      @if (canEdit()) {
        <div class="foot"><ion-button (click)="save()">保存</ion-button></div>
      }
    </ion-footer>
  `,
  providers: FLOW_ACTIONS,
  host: { class: 'ion-page' },
})
export class ListEditor {
  private readonly actions = inject(FlowActions);
  private readonly stack = inject(PageStack);
  private readonly events = inject(Events);
  readonly title = input.required<string>();
  readonly section = input.required<string>();
  /** The record and its member that is the list; a record without one gets it with the first line. */
  readonly record = input.required<object>();
  readonly member = input.required<string>();
  readonly canEdit = input(false, { transform: booleanAttribute });
  /** The page that edits one line, a new line as it starts, and what else that page needs. */
  readonly editor = input.required<PageName>();
  readonly fresh = input<object>({});
  readonly inputs = input<object>({});
  readonly sums = input<ShownSum[]>([]);
  /** Why the list can't be saved as it is. */
  readonly complaint = input('');
  /** What the opener knows the list by when it is saved. */
  readonly handBack = input<unknown>();
  /** The line that was added or changed; nothing when one was removed. */
  readonly changed = output<object | undefined>();
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- the page knows its lines
  readonly row = contentChild.required<TemplateRef<any>>(TemplateRef);

  get lines() {
    return linesOf(this.holder[this.member()]);
  }

  async edit(index: number) {
    const fresh = this.fresh() as Line;
    const { holder, actions } = this;
    const editor = this.editor();
    const line = await actions.editLine(editor, holder, this.member(), index, fresh, this.inputs());
    if (line) this.changed.emit(line);
  }

  remove(index: number) {
    this.lines.splice(index, 1);
    this.changed.emit(undefined);
  }

  async save() {
    if (this.complaint()) return this.actions.alert(this.complaint());
    const given = this.handBack();
    await this.stack.pop();
    this.events.publish(HAND_BACK, given);
  }

  private get holder() {
    return this.record() as Record<string, Line[]>;
  }
}
