/*
 * Lists the steps of a flow in the order in which the parent passes them, and draws nothing when
 * the list is null, absent or empty. The template asks one method, first with 0 and then with 1,
 * whether a step still waits to be handled or to be read.
 */
import { Component, input } from '@angular/core';
import { FlowGroup } from '../flow-group';
import { WFlowNoteoper } from '../../models/flow';

/** Who has had a flow, what they did with it and why. */
@Component({
  selector: 'workflow-history',
  imports: [FlowGroup],
  template: `
    @if (wFlowNoteoperList()?.length) {
      <flow-group title="流程处理情况">
        <ol>
          @for (entry of wFlowNoteoperList(); track $index) {
            <li>
              <strong>
                处理节点：{{ entry.task_NAME }}
                @if (waits(entry, 0)) {
                  <em class="open">(待处理)</em>
                } @else if (waits(entry, 1)) {
                  <em class="unread">(待查看)</em>
                }
              </strong>
              <p>
                接收人：{{ entry.acceptName }} 代理人：{{ entry.agentName }} 操作类型：{{
                  entry.oper_name
                }}
              </p>
              <p>接收时间：{{ entry.accept_TIME }}</p>
              <p>处理时间：{{ entry.review_TIME }}</p>
              <p class="opinion">处理意见：{{ entry.reviewresult }}</p>
            </li>
          }
        </ol>
      </flow-group>
    }
  `,
  styleUrl: './workflow-history.scss',
})
export class WorkflowHistoryComponent {
  readonly wFlowNoteoperList = input<WFlowNoteoper[] | null>();

  /** An empty text counts as 0, an absent status as neither. */
  waits({ note_STATUS }: WFlowNoteoper, status: number) {
    // Number(null) is 0, so without the check for null a step without a status would show as
    // waiting. The conversion also lets a status sent as the text "1" match 1.
    return note_STATUS !== undefined && note_STATUS !== null && Number(note_STATUS) === status;
  }
}
