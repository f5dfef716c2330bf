import { Component, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { Answer } from './answer';
import { FailureNote } from './failure-note';

/** Stands where an answer's content will be: `<answer-state [of]="units" />`. Shows nothing once that is there. */
@Component({
  selector: 'answer-state',
  imports: [FailureNote, IonSpinner],
  template: `
    @if (of().failure) {
      <failure-note [reason]="of().failure" (again)="of().ask()" />
    } @else if (of().loading && of().value === undefined) {
      <ion-spinner class="waiting" />
    }
  `,
})
export class AnswerState {
  readonly of = input.required<Answer<unknown>>();
}
