import { Component, booleanAttribute, computed, input, output } from '@angular/core';
import { same } from '../models/codes';
import { FieldRight } from '../models/flow';
import { FlowPick, FlowText, FlowToggle } from './field-rows';

type Row = 'person' | 'payee' | 'bank' | 'account';

/** How records name the members of the four rows. */
const MEMBERS: Record<'small' | 'mixed', Record<Row, string>> = {
  small: { person: 'is_personal', payee: 'payaim', bank: 'bankname', account: 'bankno' },
  mixed: { person: 'isPersonal', payee: 'payAim', bank: 'bankName', account: 'bankNo' },
};

/**
 * Whom a payment goes to, and on which account. A person needs no account:
 * `<payee-rows names="small" required picked [record]="forms" (person)="payPersonally($event)" (pick)="choosePayee()" />`
 */
@Component({
  selector: 'payee-rows',
  imports: [FlowPick, FlowText, FlowToggle],
  template: `
    @let names = members();
    @let held = $any(record());
    <flow-toggle
      label="付款对象为个人"
      [on]="on()"
      [off]="off()"
      [required]="asksPerson()"
      [right]="rights().person"
      [value]="held[names.person]"
      (valueChange)="turn($event)"
    />
    @if (picked()) {
      <flow-pick
        label="付款对象"
        [required]="required()"
        [right]="rights().payee"
        [value]="held[names.payee]"
        (pick)="pick.emit()"
      />
    } @else {
      <flow-text
        label="付款对象"
        [required]="required()"
        [right]="rights().payee"
        [(value)]="held[names.payee]"
      />
    }
    @let needsAccount = required() && !isPerson;
    <flow-text
      label="开户行"
      [required]="needsAccount"
      [right]="rights().bank"
      [(value)]="held[names.bank]"
    />
    <flow-text
      label="开户行账号"
      [required]="needsAccount"
      [right]="rights().account"
      [(value)]="held[names.account]"
    />
  `,
})
export class PayeeRows {
  readonly record = input.required<object>();
  readonly names = input<keyof typeof MEMBERS>('mixed');
  readonly members = computed(() => MEMBERS[this.names()]);
  readonly required = input(false, { transform: booleanAttribute });
  /** The switch has its red mark, too. */
  readonly asksPerson = input(false, { transform: booleanAttribute });
  /** The payee is chosen from a list, not typed. */
  readonly picked = input(false, { transform: booleanAttribute });
  /** What the switch holds. */
  readonly on = input('Y');
  readonly off = input('N');
  /** Where the form's columns decide. */
  readonly rights = input<Partial<Record<Row, FieldRight>>>({});
  /** The switch was turned: its new value. */
  readonly person = output<unknown>();
  readonly pick = output();

  get isPerson() {
    return same(this.held, this.on());
  }

  /** A 0 that the row takes for "0" is no turn of the switch, which would empty payee and account. */
  turn(person: unknown) {
    if (same(person, this.held)) Object.assign(this.record(), { [this.members().person]: person });
    else this.person.emit(person);
  }

  private get held() {
    return (this.record() as Record<string, unknown>)[this.members().person];
  }
}

/** The applicant, or somebody who is still to be named. Nobody gets money on the account of the payee before. */
export const payeeOf = (isPersonal: unknown, applicant?: string) => ({
  isPersonal,
  payAim: isPersonal === 'Y' ? applicant : '',
  bankName: '',
  bankNo: '',
  cbPartnerId: null,
  cbankeListId: null,
});
