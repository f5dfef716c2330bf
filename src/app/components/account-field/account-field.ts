import { Component, Directive, ViewEncapsulation, input } from '@angular/core';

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

/** Has phones offer only new passwords that `fitsPasswordRule`. */
@Directive({
  selector: 'input[autocomplete=new-password]',
  host: {
    passwordrules: 'minlength: 6; maxlength: 50; required: lower, upper; required: digit;',
  },
})
export class NewPassword {}
