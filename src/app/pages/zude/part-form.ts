import { Component, inject, input, output } from '@angular/core';
import { FlowNote } from '../../forms/field-rows';
import { RecordRow, RecordRows } from '../../forms/record-rows';
import { ZudePartInfo } from '../../models/service/part';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';

/** What the warehouse has sent. */
export const SENT_ROWS: RecordRow<ZudePartInfo>[] = [
  ['备件号', 'lgstcs_part_no'],
  ['事件单号', 'zude_tkt_event_no'],
  ['ETA备件PN', 'part_send'],
  ['ETA备件SN', 'part_send_sn'],
  ['发货仓库', 'part_send_warehouse'],
  ['ETA', 'partSendTm'],
  ['ETA类型', 'etaType'],
];

/**
 * A page on which an engineer does something with a part:
 * `<part-form act="领件" [part]="part" [rows]="ROWS" (confirm)="…"> rows to fill in </part-form>`.
 */
@Component({
  selector: 'part-form',
  imports: [FlowNote, PAGE_PARTS, RecordRows],
  template: `
    <title-bar title="备件详细信息" />
    <ion-content>
      <section>
        <flow-note label="ERP申请号" [value]="part().erpNo" />
        <ng-content />
        <record-rows [rows]="rows()" [record]="part()" />
      </section>
    </ion-content>
    <ion-footer>
      <div class="foot">
        <ion-button fill="outline" (click)="back()">取消</ion-button>
        <ion-button (click)="confirm.emit()">{{ act() }}</ion-button>
      </div>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      background: var(--ion-background-color);
    }
  `,
})
export class PartForm {
  private readonly stack = inject(PageStack);
  readonly part = input.required<ZudePartInfo>();
  /** All that only shows, below what can be filled in. */
  readonly rows = input.required<RecordRow<ZudePartInfo>[]>();
  readonly act = input.required<string>();
  readonly confirm = output();

  back() {
    void this.stack.pop();
  }
}
