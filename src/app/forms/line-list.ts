import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, contentChild, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { linesOf } from '../models/lines';
import { FlowNote } from './field-rows';
import { FlowGroup } from './flow-group';
import { SwipeRow } from './swipe-row';

/** For all lines alike, or one by one. */
type Permission<Line> = boolean | ((line: Line) => boolean);

/**
 * The lines of a form under their title, what stands in `[end]` at the right:
 * `<line-list title="付款事项" [lines]="forms.lines" [editable]="…" [total]="sum | money" (open)="…" (remove)="…">
 *    <ng-template let-line><h3>{{ line.name }}</h3><div end><strong>{{ line.pay }}</strong></div></ng-template>
 *  </line-list>`
 */
@Component({
  selector: 'line-list',
  imports: [FlowGroup, FlowNote, IonButton, NgTemplateOutlet, SwipeRow],
  template: `
    <flow-group #group [title]="title()">
      @let adds = canAdd() ?? editable();
      @if (adds) {
        <ion-button
          heading
          size="small"
          fill="outline"
          (click)="group.open.set(true); open.emit(-1)"
        >
          {{ add() }}
        </ion-button>
      }
      @for (line of rows; track line) {
        <swipe-row
          [class.marked]="marked()?.(line)"
          [opens]="opens(line)"
          [taps]="!!marked()"
          [removable]="may(canRemove() ?? editable() ?? false, line)"
          (choose)="open.emit($index)"
          (remove)="remove.emit($index)"
        >
          <ng-container *ngTemplateOutlet="row(); context: { $implicit: line, index: $index }" />
        </swipe-row>
      } @empty {
        <p class="list-end">
          @if (empty()) {
            {{ empty() }}
          } @else if (adds) {
            还没有{{ title() }}，请点“{{ add() }}”
          } @else {
            没有{{ title() }}
          }
        </p>
      }
      @if (rows.length && total()) {
        <flow-note
          class="total"
          [class.beside-arrows]="rows.some(opens)"
          [label]="totalLabel()"
          [value]="total()"
        />
      }
    </flow-group>
  `,
  styles: `
    .total {
      font-weight: 600;
      font-variant-numeric: tabular-nums;
    }

    /* Below the amounts, which leave room for the arrow of their row. */
    .beside-arrows {
      --row-end: 47px;
    }
  `,
})
export class LineList<Line extends object> {
  readonly title = input.required<string>();
  readonly lines = input.required<Line[] | null | undefined>();
  /** The text of what all lines come to. */
  readonly total = input('');
  readonly totalLabel = input('合计');
  /** Whether lines can be added, opened and removed, where all of it goes together … */
  readonly editable = input<boolean>();
  /** … and what differs. */
  readonly canAdd = input<boolean>();
  /** What the button for a new line says. */
  readonly add = input('新增');
  /** Why there are no lines, where it isn't plain. */
  readonly empty = input('');
  readonly canOpen = input<Permission<Line>>();
  readonly canRemove = input<Permission<Line>>();
  /** Which lines stand out. Then a tap on any line counts, also on one that cannot be opened. */
  readonly marked = input<(line: Line) => boolean>();
  /** The line's place, or -1 for a new one. */
  readonly open = output<number>();
  readonly remove = output<number>();
  readonly row =
    contentChild.required<TemplateRef<{ $implicit: Line; index: number }>>(TemplateRef);

  readonly opens = (line: Line) => this.may(this.canOpen() ?? this.editable() ?? true, line);

  get rows() {
    return linesOf(this.lines());
  }

  may(permission: Permission<Line>, line: Line) {
    return typeof permission === 'function' ? permission(line) : permission;
  }
}
