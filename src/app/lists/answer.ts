import { refusalIn, rowsIn } from '../models/server-reply';
import { readable } from '../navigation/messages';

/**
 * What a page asks a server once, and again when it has to: `readonly units = new Answer(() => this.erp.units())`.
 * The newest answer counts; a failure leaves the old value.
 */
export class Answer<Value> {
  value?: Value;
  loading = false;
  /** Why the newest request failed; empty when it did not. */
  failure = '';
  private newest = 0;
  private readonly waiting: (() => void)[] = [];

  constructor(private readonly request: () => Promise<Value | null>) {}

  /** Waits for what is on its way, and asks again for what did not come. True once it is there. */
  async ready() {
    if (!this.loading && (this.failure || this.value === undefined)) void this.ask();
    // Not for a single answer: it may be overtaken by the next one.
    if (this.loading) await new Promise<void>((come) => this.waiting.push(come));
    return !this.failure;
  }

  /** True when its answer came and still counts. */
  async ask(): Promise<boolean> {
    const asked = ++this.newest;
    this.loading = true;
    this.failure = '';
    try {
      const value = await this.request();
      if (asked !== this.newest) return false;
      const refusal = this.refusal(value);
      if (refusal) throw new Error(refusal);
      this.value = value as Value;
      return true;
    } catch (failure) {
      if (asked === this.newest) this.failure = readable(failure);
      return false;
    } finally {
      if (asked === this.newest) {
        this.loading = false;
        for (const come of this.waiting.splice(0)) come();
      }
    }
  }

  /** Why the server gives no data; empty when it does. */
  protected refusal(value: Value | null): string {
    return refusalIn(value);
  }
}

/** An answer that is a bare list, also an empty one: `new ListAnswer(() => this.erp.getDeptOrgs<DeptOrg>())`. */
export class ListAnswer<Row> extends Answer<Row[]> {
  constructor(request: () => Promise<Row[] | null>) {
    super(async () => rowsIn(await request()));
  }
}
