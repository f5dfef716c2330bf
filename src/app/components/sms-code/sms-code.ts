import { Component, inject, input } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountField } from '../account-field/account-field';
import { SmsCodes } from './sms-codes';

/** The field for an SMS code and the button that has one sent. The page provides `SmsCodes`. */
@Component({
  selector: 'sms-code',
  imports: [AccountField, IonButton, ReactiveFormsModule, TranslatePipe],
  template: `
    <account-field [label]="'SMS_TOKEN' | translate">
      <input
        [formControl]="control()"
        inputmode="numeric"
        autocomplete="one-time-code"
        enterkeyhint="done"
      />
    </account-field>
    <ion-button
      fill="clear"
      [disabled]="codes.waiting || !username() || off()"
      (click)="codes.sendSMS(username())"
    >
      {{ codes.smsBtnInfo.text }}
    </ion-button>
  `,
  styleUrl: './sms-code.scss',
})
export class SmsCodeField {
  readonly codes = inject(SmsCodes);

  readonly control = input.required<FormControl<string>>();
  /** Whom the code is sent to. */
  readonly username = input.required<string>();
  /** Keeps the button off for the page's own reasons. */
  readonly off = input(false);
}
