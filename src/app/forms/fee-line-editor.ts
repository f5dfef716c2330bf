import { Directive, inject } from '@angular/core';
import { Messages } from '../navigation/messages';
import { RecordLineEditor } from './record-line-editor';

/** The editor of a `FeeLinesPage`. Against its name, `readOnly` is true where the line may be changed. */
@Directive()
export abstract class FeeLineEditor<Line extends object> extends RecordLineEditor<Line> {
  private readonly messages = inject(Messages);

  override get editable() {
    return this.readOnly;
  }

  override validMeta() {
    const complete = super.validMeta();
    if (!complete) void this.messages.alert({ title: '带*为必填项，请添写后保存!' });
    return complete;
  }
}
