import { Component, Directive, input } from '@angular/core';
import { KindRow, RowKind } from './kind-row';
import { LineFrame } from './line-frame';
import { RecordLineEditor } from './record-line-editor';

type FeeRow<Line> = [label: string, member: keyof Line & string, kind: RowKind];

/** The editor of a `FeeLinesPage`: one line as rows of data. Against its name, `readOnly` is true where it may be changed. */
@Directive()
export abstract class FeeLineEditor<Line extends object> extends RecordLineEditor<Line> {
  abstract readonly title: string;
  abstract readonly rows: FeeRow<Line>[];

  override validMeta() {
    const complete = super.validMeta();
    if (!complete) void this.messages.alert({ title: '带*为必填项，请添写后保存!' });
    return complete;
  }
}

/** Its screen: `<fee-line [editor]="this" />`. */
@Component({
  selector: 'fee-line',
  imports: [KindRow, LineFrame],
  template: `
    @let form = editor().form;
    @let missing = editor().validOptions.missing;
    <line-frame
      [title]="editor().title"
      [editable]="editor().readOnly"
      (save)="editor().saveCurrentForm()"
    >
      @for (row of editor().rows; track row) {
        <kind-row
          [label]="row[0]"
          [kind]="row[2]"
          [required]="row[1] in missing"
          [hasError]="missing[row[1]]"
          [value]="form[row[1]]"
          (valueChange)="form[row[1]] = $any($event)"
        />
      }
    </line-frame>
  `,
})
export class FeeLine<Line extends object> {
  readonly editor = input.required<FeeLineEditor<Line>>();
}
