import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  OutputEmitterRef,
  effect,
  input,
  output,
  viewChild,
} from '@angular/core';
import { RecordLines, RecordText, bracketed } from '../../../lists/record-lines';
import { Code, same } from '../../../models/codes';
import { ZudeTicketRow } from '../../../models/service/ticket';
import { CUSTOMER, NUMBERS, STATUS, TYPE } from '../ticket-lines';

type Line = RecordText<ZudeTicketRow>[];

const APPOINTMENT: Line = [
  ['', ({ ordertime }) => (ordertime ? `预约时间${ordertime}` : ''), 'red'],
  ['', bracketed('eta_user'), 'red'],
];

const DONE: Line[] = [
  NUMBERS,
  [CUSTOMER, ['设备型号：', 'pname']],
  STATUS,
  [...TYPE, ['备件状态:', 'part_status']],
];

/** What the rows of each list say. */
const LINES = {
  assign: [...DONE, APPOINTMENT],
  assign2: [NUMBERS, [CUSTOMER, ...TYPE], STATUS, APPOINTMENT],
  oping: [...DONE, APPOINTMENT],
  complete: DONE,
};

export type TicketSegment = keyof typeof LINES;

/**
 * A ticket in one of the engineer's lists. A swipe to the left offers what can be done with it at once: the row
 * scrolls sideways, which costs a long list nothing.
 */
@Component({
  selector: 'ticket-row',
  imports: [RecordLines],
  // Nobody changes a ticket in place: another reply brings other records.
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let row = ticket();
    @let place = segment();
    <div #swiped class="swiped">
      <div class="ticket">
        <button type="button" class="lines" (click)="open.emit()">
          <record-lines [lines]="LINES[place]" [record]="row" />
        </button>
        @if (place !== 'complete' && row.event_cust_user && row.event_cust_phone) {
          <p>
            {{ place === 'oping' ? '客户联系人：' : '' }}{{ row.event_cust_user }}
            <a [href]="'tel:' + row.event_cust_phone">{{ row.event_cust_phone }}</a>
          </p>
        }
      </div>
      @if (place === 'complete') {
        <button type="button" class="action" (click)="act(upload)">上传服务单</button>
      } @else if (place !== 'oping') {
        <button type="button" class="action" (click)="act(accept)">接单</button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      border-top: 1px solid var(--line);
      background: var(--ion-background-color);
      /* Outside the screen it is no place to scroll in either: hundreds of them would slow the list down. */
      content-visibility: var(--off-screen);
      contain-intrinsic-height: auto 120px;
    }

    .swiped {
      display: flex;
      overflow: auto hidden;
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }

    .ticket,
    .action {
      flex: none;
      scroll-snap-align: start;
    }

    .ticket {
      width: 100%;
    }

    button {
      border: 0;
      background: none;
      font: inherit;
      color: inherit;
    }

    .lines {
      width: 100%;
      padding: 10px 16px;

      &:active {
        background: var(--page-background);
      }
    }

    p {
      margin: -10px 0 0;
      padding: 0 16px;
      font-size: 14px;
      color: var(--quiet-text);
    }

    a {
      display: inline-block;
      padding: 12px 8px;
      text-decoration: none;
      color: var(--ion-color-primary);
    }

    .action {
      min-width: 96px;
      padding: 0 16px;
      font-size: 16px;
      background: var(--ion-color-primary);
      color: #fff;
    }
  `,
})
export class TicketRow {
  readonly ticket = input.required<ZudeTicketRow>();
  readonly segment = input.required<TicketSegment>();
  readonly open = output();
  readonly accept = output();
  readonly upload = output();
  readonly LINES = LINES;
  private readonly swiped = viewChild.required<ElementRef<HTMLElement>>('swiped');

  constructor() {
    let shown: Code | undefined;
    // What was swiped open belongs to its ticket, not to the one that takes its place when the list comes again.
    effect(() => {
      const { zude_tkt_ticket_id } = this.ticket();
      if (shown !== undefined && !same(shown, zude_tkt_ticket_id)) this.close();
      shown = zude_tkt_ticket_id;
    });
  }

  act(action: OutputEmitterRef<void>) {
    this.close();
    action.emit();
  }

  private close() {
    this.swiped().nativeElement.scrollLeft = 0;
  }
}
