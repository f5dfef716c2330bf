import { NgTemplateOutlet } from '@angular/common';
import { Component, Directive, DoCheck, input } from '@angular/core';
import { amountIn } from '../models/amounts';
import { FlowGroup } from './flow-group';
import { FormComponent } from './line-editor';
import { LineFrame } from './line-frame';
import { RequiredMembers } from './plain-record';
import { RecordRow, RecordRows, RowTraits } from './record-rows';

/** Rows to fill in, as long as the page around them lets the line be changed; the second must not stay empty. */
export const OPEN: RowTraits<unknown> = { right: () => undefined };
export const ASKED: RowTraits<unknown> = { ...OPEN, required: true };

/** A line editor whose line is a plain record. What it must have is marked while it is missing. */
@Directive()
export abstract class RecordLineEditor<Line extends object>
  extends FormComponent<Line>
  implements DoCheck
{
  abstract readonly title: string;
  abstract readonly rows: RecordRow<Line>[];
  /** The title under which the rows fold; without one they simply stand there. */
  readonly section: string = '';
  readonly required = new RequiredMembers<Line>(() => this.rows);

  get editable() {
    return !this.readOnly;
  }

  ngDoCheck() {
    this.required.follow(this.filled);
  }

  validMeta() {
    return this.required.check(this.filled);
  }

  /** The line as its required rows see it: an amount of 0 is none, also a typed one. */
  private get filled() {
    const line = { ...this.form } as Record<string, unknown>;
    for (const [, member, traits] of this.rows) {
      if (traits?.kind === 'money' && amountIn(line[String(member)]) === 0)
        line[String(member)] = 0;
    }
    return line as Line;
  }
}

/** The screen of such an editor: `<record-line [editor]="this" />`. */
@Component({
  selector: 'record-line',
  imports: [FlowGroup, LineFrame, NgTemplateOutlet, RecordRows],
  template: `
    @let page = editor();
    <line-frame [title]="page.title" [editable]="page.editable" (save)="page.saveCurrentForm()">
      <ng-template #rows>
        <record-rows [rows]="page.rows" [record]="page.form" [missing]="page.required.missing" />
      </ng-template>
      @if (page.section) {
        <flow-group [title]="page.section"><ng-container [ngTemplateOutlet]="rows" /></flow-group>
      } @else {
        <ng-container [ngTemplateOutlet]="rows" />
      }
    </line-frame>
  `,
})
export class RecordLine<Line extends object> {
  readonly editor = input.required<RecordLineEditor<Line>>();
}
