import { Component, OnInit, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { TickRow } from '../../../lists/tick-row';
import { Ticks } from '../../../lists/ticks';
import { Code } from '../../../models/codes';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { PartReply, ZudePartInfo, partRefusal } from '../../../models/service/part';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { GuardedPage } from '../../../navigation/page-stack';
import { Changes } from '../../../navigation/unsaved';
import { ZudeProvider } from '../../../providers/zude/zude-provider';

const API_RTN_APPLY_LIST = '/api/v1/part/findRtnApplyList';
const API_RTN_PART = '/api/v1/part/rtnPart';

const RETURN_PREPARED = 1;

/** A part of which it is known what goes back. */
interface PreparedPart {
  partId: Code;
  erpNo?: string;
  partReturn?: string;
  partReturnSn?: string;
  returnType?: string;
  checked?: boolean | 0 | 1;
}

interface PreparedReply extends ServerReply {
  data?: PreparedPart[];
  error?: string;
}

const LINES: RecordText<PreparedPart>[][] = [
  [['partId:', 'partId', 'bold']],
  [['ERP申请号:', 'erpNo']],
  [['预返件PN:', 'partReturn']],
  [['预返件SN:', 'partReturnSn']],
  [['预返件类型:', 'returnType']],
];

/** Returns several parts of an event at once. */
@Component({
  selector: 'page-zude-part-rtn-tree',
  imports: [AnswerState, PAGE_PARTS, RecordLines, TickRow],
  providers: [PageActions],
  template: `
    <title-bar title="返件申请" />
    <ion-content>
      <answer-state [of]="part_data" />
      @for (row of part_data.value; track row) {
        <tick-row [ticks]="ticks" [row]="row">
          <record-lines [lines]="LINES" [record]="row" />
        </tick-row>
      } @empty {
        @if (part_data.value) {
          <p class="list-end">该事件单没有预返件的备件</p>
        }
      }
    </ion-content>
    <ion-footer>
      <div class="foot">
        <ion-button fill="outline" (click)="selectAll()">全选</ion-button>
        <ion-button fill="outline" (click)="cancelAll()">取消全选</ion-button>
        <ion-button (click)="rtnPartApply()">返件</ion-button>
      </div>
    </ion-footer>
  `,
})
export class ZudePartRtnTreePage implements GuardedPage, OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly page = inject(PageActions);

  /** Any part of the event. */
  part?: ZudePartInfo;

  readonly part_data = new Answer(() => this.getRtnApplyList());
  readonly ticks = new Ticks<PreparedPart>(
    () => this.part_data.value ?? [],
    'checked',
    undefined,
    'partId',
  );
  readonly changes = new Changes(() => this.ticks.ticked.length);
  readonly LINES = LINES;

  ngOnInit() {
    void this.part_data.ask();
  }

  selectAll() {
    this.ticks.setAll(true);
  }

  cancelAll() {
    this.ticks.setAll(false);
  }

  async rtnPartApply() {
    const partId = this.ticks.ticked.map((row) => row.partId).join();
    if (!partId) {
      this.page.toast('请选择一条记录');
      return;
    }
    const body = { partId, oper: RETURN_PREPARED, update_from: 3 };
    const reply = await this.page.send(
      () => this.zude.postCommonUrlInfo<PartReply>(API_RTN_PART, body),
      { refused: partRefusal, as: 'toast' },
    );
    if (!reply) {
      // Some of them may have gone all the same.
      void this.part_data.ask();
      return;
    }
    this.changes.settle();
    await this.page.leave();
  }

  private async getRtnApplyList() {
    const query = { eventNo: this.part?.zude_tkt_event_no };
    const reply = await this.zude.getCommonUrlInfo<PreparedReply>(API_RTN_APPLY_LIST, query);
    return rowsIn(reply, 'data');
  }
}
