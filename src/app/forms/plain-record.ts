type Fields = Record<string, unknown>;

/** Gives a new record what the server left open. */
export function fillIn(record: object, defaults: object) {
  const fields = record as Fields;
  for (const [name, value] of Object.entries(defaults)) fields[name] ??= value;
}

/** The required members of a record without field descriptions: which of them are marked as missing. */
export class RequiredMembers {
  /** A member that is not in here is not required. */
  readonly missing: Record<string, boolean>;
  private seen?: Fields;

  constructor(...names: string[]) {
    this.missing = Object.fromEntries(names.map((name) => [name, false]));
  }

  /** Called at every change check: a member is marked when it is emptied and unmarked when it is filled. */
  follow(record: object) {
    const fields = record as Fields;
    const seen = this.seen ?? fields;
    for (const name of Object.keys(this.missing)) {
      if (fields[name] !== seen[name]) this.missing[name] = !fields[name];
    }
    this.seen = { ...fields };
  }

  /** True when every required member has a value; the number 0 is none. Some may be excused this time. */
  check(record: object, excused: string[] = []) {
    for (const name of Object.keys(this.missing)) {
      this.missing[name] = !(record as Fields)[name] && !excused.includes(name);
    }
    return !Object.values(this.missing).includes(true);
  }
}
