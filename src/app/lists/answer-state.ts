import { Component, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { Answer } from './answer';
import { FailureNote } from '../navigation/failure-note';

/** Stands where an answer's content will be: `<answer-state [of]="units" />`. Shows nothing once that is there. */
@Component({
  selector: 'answer-state',
  imports: [FailureNote, IonSpinner],
  template: `
    @if (of().loading && (of().failure || of().value === undefined)) {
      <ion-spinner class="waiting" />
    } @else if (of().failure) {
      <failure-note [reason]="of().failure" (again)="of().ask()" />
    }
  `,
})
export class AnswerState {
  readonly of = input.required<Answer<unknown>>();
}
