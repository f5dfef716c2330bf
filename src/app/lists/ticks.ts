/**
 * The rows of a list that the user ticks, one by one or all at once. The mark is a member of the row itself:
 * `readonly ticks = new Ticks(() => this.parts, 'check', ({ IsConfirm }) => IsConfirm === '未审核')`.
 */
export class Ticks<Row extends object> {
  readonly role: 'checkbox' | 'radio' = 'checkbox';
  private seen: Row[] = [];

  constructor(
    private readonly listed: () => Row[],
    private readonly mark: keyof Row,
    /** Rows of which this is not true can't be ticked. */
    readonly can: (row: Row) => boolean = () => true,
    /** The member by which a row is known again: what is ticked while the list comes anew stays so. */
    private readonly key?: keyof Row,
  ) {}

  /** In the list's order. */
  get ticked() {
    return this.rows().filter((row) => this.can(row) && row[this.mark]);
  }

  /** There is something to tick … */
  get any() {
    return this.rows().some((row) => this.can(row));
  }

  /** … and nothing of it is left. */
  get all() {
    return this.any && this.rows().every((row) => !this.can(row) || row[this.mark]);
  }

  has(row: Row) {
    // It may have to take over its tick first.
    this.rows();
    return this.can(row) && !!row[this.mark];
  }

  set(row: Row, ticked: boolean) {
    if (this.can(row)) row[this.mark] = ticked as Row[keyof Row];
  }

  setAll(ticked: boolean) {
    for (const row of this.rows()) this.set(row, ticked);
  }

  /** What was dealt with, or belongs to another search, is ticked no longer, also while the list is still to come. */
  clear() {
    for (const row of this.ticked) row[this.mark] = false as Row[keyof Row];
  }

  /** The rows as they are listed now; new ones take over the ticks of those whose place they take. */
  private rows() {
    const { key, mark, seen } = this;
    const rows = this.listed();
    if (!key || rows === seen) return rows;
    this.seen = rows;
    const ticked = new Set(seen.filter((row) => row[mark]).map((row) => String(row[key])));
    for (const row of rows) if (ticked.has(String(row[key]))) row[mark] = true as Row[keyof Row];
    return rows;
  }
}

/** Rows of which one can be ticked: `readonly choice = new OneTick(() => this.parts.rows, 'chosen')`. */
export class OneTick<Row extends object> extends Ticks<Row> {
  override readonly role = 'radio';

  override set(row: Row) {
    this.clear();
    super.set(row, true);
  }
}
