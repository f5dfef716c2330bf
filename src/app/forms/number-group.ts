import { Component, booleanAttribute, input } from '@angular/core';
import { FieldRight } from '../models/flow';
import { FlowGroup } from './flow-group';
import { FlowRecordNum } from './flow-record-num';
import type { RecordNum } from './non-custom-form-page';

/** A form's page, as far as its record number goes. */
interface NumberedPage {
  flow: { recordNum?: RecordNum };
  forms?: object;
  right(column: string): FieldRight;
  getRecordNum(): unknown;
}

/** A form's record number in a group of its own, for those who may see it: `<number-group typed [page]="this" />`. */
@Component({
  selector: 'number-group',
  imports: [FlowGroup, FlowRecordNum],
  template: `
    @let right = page().right(place);
    @if (right.view) {
      <flow-group title="报销单号">
        <flow-record-num
          [typed]="typed()"
          [right]="right"
          [value]="held[member]"
          (valueChange)="held[member] = $event"
          (generate)="page().getRecordNum()"
        />
      </flow-group>
    }
  `,
})
export class NumberGroup {
  readonly page = input.required<NumberedPage>();
  readonly typed = input(false, { transform: booleanAttribute });
  /** Where a layout governs the number by another column than the flow names. */
  readonly column = input('');

  get place() {
    return this.column() || this.page().flow.recordNum!.column;
  }

  get member() {
    return this.page().flow.recordNum!.member;
  }

  get held() {
    return this.page().forms as Record<string, unknown>;
  }
}
