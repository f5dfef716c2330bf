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

  ngDoCheck() {
    this.validOptions.follow(this.form);
  }

  validMeta() {
    return this.validOptions.check(this.form);
  }
}
