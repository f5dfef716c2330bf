import { Directive } from '@angular/core';
import { dateText } from '../models/local-time';
import { NonCustomFormPage } from './non-custom-form-page';

interface Trip {
  start_DATE?: string | null;
  return_DATE?: string | null;
}

/** A form about a business trip. Its times are kept beside the record, whose own dates go back as they came. */
@Directive()
export abstract class TripPage<Forms extends Trip> extends NonCustomFormPage<Forms> {
  start_date = '';
  return_date = '';

  protected override prepare() {
    this.start_date = dateText(this.forms?.start_DATE);
    this.return_date = dateText(this.forms?.return_DATE);
  }

  protected override get filledIn() {
    return [this.forms, this.start_date, this.return_date];
  }

  /** The server reads the chosen times under names in capitals. */
  protected override getFormParam() {
    return {
      ...super.getFormParam(),
      START_DATE: this.start_date,
      RETURN_DATE: this.return_date,
    };
  }
}
