import { Component, booleanAttribute, input, model, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { FieldRow, FlowRow } from './field-row';
import { FlowChoice } from './flow-choice';

/**
 * A number that the server gives, asked for by a button; some forms let it be typed, or chosen from those there are:
 * `<flow-record-num column="RECORD_NUM" [(value)]="forms.recordNum" (generate)="getRecordNum()" />`.
 */
@Component({
  selector: 'flow-record-num',
  imports: [FlowChoice, FlowRow, FormsModule],
  template: `
    @let right = may;
    @if (right.edit && options()) {
      <flow-choice
        [label]="label()"
        [right]="right"
        [required]="required()"
        [hasError]="hasError()"
        [options]="options()"
        [valueKey]="valueKey()"
        [textKey]="textKey()"
        [(value)]="value"
      />
    } @else if (right.view) {
      <flow-row [row]="this">
        <span class="number">
          @if (right.edit && typed()) {
            <input
              placeholder="请输入"
              [attr.aria-label]="label()"
              [ngModel]="value()"
              (ngModelChange)="value.set($event)"
            />
          } @else {
            <span class="text">{{ value() }}</span>
          }
          @if (right.edit && button()) {
            <button type="button" (click)="generate.emit()">{{ button() }}</button>
          }
        </span>
      </flow-row>
    }
  `,
  styles: `
    /* On a narrow phone the button stands below a long number. */
    .number {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: flex-end;
      gap: 0 12px;
    }

    input {
      flex: 1 1 11em;
    }

    button {
      flex: none;
      width: auto;
      color: var(--ion-color-primary);
    }
  `,
})
export class FlowRecordNum extends FieldRow {
  override readonly label = input('报销单号');
  readonly value = model<unknown>('');
  readonly typed = input(false, { transform: booleanAttribute });
  /** Numbers that can be chosen; then there is no button. */
  readonly options = input<object[]>();
  readonly valueKey = input('value');
  readonly textKey = input('text');
  /** What the button says; without it there is none. */
  readonly button = input('生成报销单号');
  readonly generate = output();
}
