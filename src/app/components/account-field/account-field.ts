import { Component, ViewEncapsulation, input } from '@angular/core';

/** A labelled field of the sign-in and account forms, with room for what is wrong with it. */
@Component({
  selector: 'account-field',
  template: `
    <label>
      <span>{{ label() }}</span>
      <ng-content />
    </label>
    @if (error()) {
      <p role="alert">{{ error() }}</p>
    }
  `,
  styleUrl: './account-field.scss',
  // The control inside belongs to the page's template and is dressed from here.
  encapsulation: ViewEncapsulation.None,
})
export class AccountField {
  readonly label = input.required<string>();
  readonly error = input('');
}
