import { Component } from '@angular/core';
import { utcDay } from '../../models/local-time';
import { LineList } from '../line-list';
import { FieldLine, LinesForm, valuesOf } from './lines-form';

/** The order of a line's fields. */
const indexOption = [
  'OVERTIMETYPE',
  'OVERTIMEDATE',
  'OVERTIMEBEGIN',
  'OVERTIMEEND',
  'OVERTIMEALLTIME',
  'OVERTIMEVERIFY',
  'OVERTIMEREASON',
] as const;

/** Asks for overtime, one line for each stretch of it. */
@Component({
  selector: 'extrawork-request',
  imports: [LineList],
  templateUrl: './extrawork-request.html',
})
export class ExtraworkRequestComponent extends LinesForm {
  protected readonly key = 'process1000100';
  protected readonly lineEditor = 'SubformExtraworkPage';
  protected override readonly presets = {
    OVERTIMETYPE: 0,
    OVERTIMEDATE: utcDay(),
    OVERTIMEBEGIN: '18:00',
    OVERTIMEEND: '21:00',
    OVERTIMEALLTIME: '3',
  };

  /** The main form does not show, so nothing can be missing there. */
  override validMeta() {
    return true;
  }

  show(line: FieldLine) {
    return valuesOf(line, indexOption);
  }

  /** The server keeps the type's place among the options. */
  typeOf([type]: FieldLine) {
    return type?.options?.[Number(type.value)]?.text;
  }
}
