import { Code, same } from '../../models/codes';

/** Which record of a list the feedback panel is open for, and what is written there. */
export class FeedbackDraft<Row> {
  text = '';
  /** Another record starts with nothing, and so does one whose text has been sent. */
  private of?: Code;
  private sent?: string;
  private shown = false;

  constructor(
    private readonly rows: () => Row[],
    private readonly idOf: (row: Row) => Code,
  ) {}

  /** A record that a refresh has dropped closes the panel. */
  get row() {
    return this.shown ? this.find(this.of) : undefined;
  }

  show(row: Row) {
    const id = this.idOf(row);
    if (!same(id, this.of) || this.text === this.sent) this.text = '';
    this.of = id;
    this.sent = undefined;
    this.shown = true;
  }

  close() {
    this.shown = false;
  }

  /** The record as the list holds it now. */
  find(id?: Code) {
    return id === undefined ? undefined : this.rows().find((row) => same(this.idOf(row), id));
  }

  accepted(id: Code, text: string) {
    if (same(id, this.of)) this.sent = text;
  }
}
