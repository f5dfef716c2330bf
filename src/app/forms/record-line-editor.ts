import { Directive, DoCheck } from '@angular/core';
import { FormComponent } from './line-editor';
import { RequiredMembers } from './plain-record';

/** A line editor whose line is a plain record. */
@Directive()
export abstract class RecordLineEditor<Line extends object>
  extends FormComponent<Line>
  implements DoCheck
{
  abstract readonly validOptions: RequiredMembers;
  /** Said when something is missing; without it, the marked rows say enough. */
  readonly incomplete: string = '';

  ngDoCheck() {
    this.validOptions.follow(this.form);
  }

  validMeta() {
    const complete = this.validOptions.check(this.form);
    if (!complete && this.incomplete) void this.messages.alert({ title: this.incomplete });
    return complete;
  }
}
