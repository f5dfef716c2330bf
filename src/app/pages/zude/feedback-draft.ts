import { Code, isThere, same } from '../../models/codes';

/** Which record of a list the feedback panel is open for, and what is written there. */
export class FeedbackDraft<Row extends object> {
  text = '';
  /** Another record starts with nothing, and so does one whose text the list has. */
  private of?: Row;
  private known = '';
  private shown = false;

  constructor(
    private readonly rows: () => Row[],
    private readonly idOf: (row: Row) => Code,
    /** What was written last, as the list has it: also where the answer to it got lost. */
    private readonly latestOf: (row: Row) => string | undefined,
  ) {}

  /** A record that a refresh has dropped closes the panel. */
  get row() {
    return this.shown ? this.held(this.of) : undefined;
  }

  /** What would be lost. */
  get unsent() {
    const row = this.held(this.of);
    const known = [this.known, row && this.latestOf(row)];
    return known.includes(this.text) ? '' : this.text;
  }

  show(row: Row) {
    if (row !== this.held(this.of)) this.text = '';
    else this.text = this.unsent;
    this.of = row;
    this.known = '';
    this.shown = true;
  }

  close() {
    this.shown = false;
  }

  /** The record as the list holds it now: itself, or what a refresh has brought for it. */
  held(row?: Row) {
    const rows = this.rows();
    if (!row || rows.includes(row)) return row;
    const id = this.idOf(row);
    return isThere(id) ? rows.find((other) => same(this.idOf(other), id)) : undefined;
  }

  copy(text: string) {
    this.text = this.known = text;
  }

  accepted(row: Row, text: string) {
    if (this.held(row) === this.held(this.of)) this.known = text;
  }
}
