import { Component, ElementRef, inject, input } from '@angular/core';
import { WorkflowAttachmentComponent } from './workflow-attachment/workflow-attachment';
import { WorkflowDispatchComponent } from './workflow-dispatch/workflow-dispatch';
import { WorkflowHistoryComponent } from './workflow-history/workflow-history';
import { AnswerState } from '../lists/answer-state';
import { FlowPage, WFlowNoteoper } from '../models/flow';
import { PAGE_PARTS } from '../navigation/page-parts';
import { FREE, RowsAround, misreadIn } from './field-row';
import { FlowActions } from './flow-actions';
import { FlowGroup } from './flow-group';

const COLOURS: Record<string, string> = {
  提交: 'var(--ion-color-danger)',
  批准: 'var(--ion-color-danger)',
  保存: 'var(--keep)',
  回退: 'var(--ion-color-primary)',
  删除: 'var(--set-aside)',
  转发: 'var(--hand-on)',
  项目取消: '#92591f',
};

/**
 * Everything around a flow's form: title, applicant, attachments, forwarding, history and the footer buttons.
 * `<flow-frame [page]="this"> the form's groups </flow-frame>`
 */
@Component({
  selector: 'flow-frame',
  imports: [
    AnswerState,
    FlowGroup,
    PAGE_PARTS,
    WorkflowAttachmentComponent,
    WorkflowDispatchComponent,
    WorkflowHistoryComponent,
  ],
  templateUrl: './flow-frame.html',
  styleUrl: './flow-frame.scss',
  providers: [{ provide: RowsAround, useExisting: FlowFrame }],
  // The framework slides this element in, as it does a page's own.
  host: { class: 'ion-page', '[class.filling]': 'filling' },
})
export class FlowFrame implements RowsAround {
  readonly flow = inject(FlowActions);
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  readonly page = input.required<FlowPage>();
  readonly attachments = input(true);
  /** How urgent the flow is, where that is said. */
  readonly urgency = input('');
  /** What stands between the applicant's division and department. */
  readonly between = input('');
  readonly COLOURS = COLOURS;

  /** Its applicant fills it in; everybody else reads most of it, and can send it back. */
  get filling() {
    const texts = this.page().actions.map(({ text }) => text);
    return texts.includes('提交') && !texts.includes('回退');
  }

  get history() {
    return this.page().instance?.['wFlowNoteoperList'] as WFlowNoteoper[] | undefined;
  }

  /** What confirms the button's dialog looks like it: its neighbours open the same one. */
  tap(text: string) {
    const misread = text !== '删除' && misreadIn(this.element);
    if (misread) return this.flow.alert(misread);
    this.flow.colour = COLOURS[text];
    void this.page().doAction(text);
  }

  setDispather(h_people_id: string) {
    // An optional call in the template would lose the page that it is made on.
    this.page().setDispather?.(h_people_id);
  }

  rightOf(column: string) {
    return this.page().right?.(column) ?? FREE;
  }
}
