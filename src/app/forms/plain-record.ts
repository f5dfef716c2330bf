import { RecordRow, isRequired } from './record-rows';

/** Gives a new record what the server left open. */
export function fillIn(record: object, defaults: object) {
  const fields = record as Record<string, unknown>;
  for (const [name, value] of Object.entries(defaults)) fields[name] ??= value;
}

/** Checks the rows of a record that have the red star: the `required` of a row stands for both. */
export class RequiredMembers<Fields extends object> {
  /** Which members are marked as missing. */
  readonly missing: Record<string, boolean> = {};
  private seen?: Fields;

  constructor(private readonly rows: () => RecordRow<Fields>[]) {}

  /** Called at every change check: a member is marked when it is emptied and unmarked when it is filled. */
  follow(record: Fields) {
    const seen = this.seen ?? record;
    this.mark(record, (name) =>
      record[name] === seen[name] ? !!this.missing[name] : !record[name],
    );
    this.seen = { ...record };
  }

  /** True when every required member has a value; the number 0 is none. Some may be excused this time. */
  check(record: Fields, excused: (keyof Fields)[] = []) {
    this.mark(record, (name) => !record[name] && !excused.includes(name));
    return !Object.values(this.missing).includes(true);
  }

  private mark(record: Fields, isMissing: (name: keyof Fields & string) => boolean) {
    const asked = this.rows().filter(([, , traits = {}]) => isRequired(traits, record));
    const names = asked.map(([, name]) => name);
    for (const [, name] of this.rows()) {
      if (typeof name === 'string') this.missing[name] = names.includes(name) && isMissing(name);
    }
  }
}
