import type { Messages } from './messages';

/** Members of a record that only draw it, or that hold what the list behind a field was searched for. */
const MARKS = [
  'hasError',
  'isShow',
  'isTree',
  'firstNode',
  'paddingLeft',
  'treeType',
  'clicked',
  'dialogSearches',
];

/**
 * Whether something would be lost that the user has typed or chosen: a page's member
 * `readonly changes = new Changes(() => this.form);`
 * The page's stack has it start with the user's first tap. What the page itself writes later is an `own` change,
 * and what the server has taken is `settled`.
 */
export class Changes {
  private before?: string;

  constructor(private readonly entered: () => unknown) {}

  /** The user comes to what stands now, once there is something. */
  start() {
    this.before ??= this.now;
  }

  get none() {
    const { before, now } = this;
    return before === undefined || now === undefined || before === now;
  }

  /** Nothing would be lost: all is saved, or given up. Given what the server has got, what was typed since counts. */
  settle(sent?: unknown) {
    this.before = valuesOf(sent);
  }

  /** The server has these members of the record; the rest is still to be saved. */
  settlePart(...members: string[]) {
    if (!this.before) return;
    const now = this.entered() as Record<string, unknown>;
    const [before] = JSON.parse(this.before) as Record<string, unknown>[];
    const pairs = Object.keys(now).map((name) => [
      name,
      (members.includes(name) ? now : before)[name],
    ]);
    this.before = valuesOf(Object.fromEntries(pairs));
  }

  /** `this.changes.own(() => (this.form.sum = exactSum(lines, 'pay')));` */
  own<Result>(write: () => Result) {
    const mine = this.before !== undefined && this.none;
    const result = write();
    if (mine) this.before = this.now;
    return result;
  }

  private get now() {
    return valuesOf(this.entered());
  }
}

/** Servers and fields write the same value in several ways: 5 and "5", null and "". Nothing to lose is no value. */
function valuesOf(entered: unknown) {
  if (entered === undefined) return undefined;
  return JSON.stringify([entered], (name, value: unknown) => {
    if (value === null || value === '' || MARKS.includes(name)) return undefined;
    if (typeof value === 'object' && !Object.keys(value).length) return undefined;
    return typeof value === 'number' ? String(value) : value;
  });
}

/** Asks whoever leaves with changes that nobody has saved. True when they may go. */
export async function mayDiscard(messages: Messages) {
  let discard = false;
  const alert = await messages.alert(
    { title: '提示', message: '当前信息未保存,是否放弃修改?' },
    {
      buttons: [
        { text: '放弃', role: 'destructive', handler: () => void (discard = true) },
        { text: '继续' },
      ],
    },
  );
  await alert.onDidDismiss();
  return discard;
}
