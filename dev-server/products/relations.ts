/*
 * Keeps the relations between products in four arrays and answers what a product is made of, built
 * into or replaceable by. Products are compared by identity, so callers must pass the very objects
 * that the arrays hold, not copies. What breaks a rule throws a Refusal before anything is stored.
 * The arrays are changed in place, so whoever holds one sees the changes. `replace` doesn't check
 * for loops itself: `refuseReplacing` has to be called before it.
 */
import { Refusal } from '../refusal';
import type { Alias, BomGroup, BomLine, Likeness, Product } from './records';

/**
 * The least that `find` and `remove` need, so they serve lines, likenesses and aliases alike.
 * Groups have no review and get methods of their own.
 */
interface Reviewed {
  id: number;
  review: string;
}

/** What products have to do with each other. */
export class Relations {
  readonly lines: BomLine[] = [];
  readonly groups: BomGroup[] = [];
  readonly likenesses: Likeness[] = [];
  readonly aliases: Alias[] = [];
  /** They count for themselves: such an id may well be some product's, too. */
  private lastId = 2000;
  /**
   * The first id is 2001. All four arrays draw from this one counter, so a line and a group don't
   * share an id.
   */
  readonly nextId = (): number => ++this.lastId;

  componentsOf(father: Product): BomLine[] {
    return this.lines.filter((line) => line.father === father);
  }

  usesOf(part: Product): BomLine[] {
    return this.lines.filter((line) => line.part === part);
  }

  groupsOf(father: Product): BomGroup[] {
    return this.groups.filter((group) => group.father === father);
  }

  /** Each with the other product of the pair. */
  like(product: Product, kind: Likeness['kind']): { likeness: Likeness; other: Product }[] {
    // The other one is found by being different, which works because `addLikeness` refuses a pair
    // of one product with itself.
    return this.likenesses
      .filter((one) => one.kind === kind && one.pair.includes(product))
      .map((likeness) => ({ likeness, other: likeness.pair.find((one) => one !== product)! }));
  }

  aliasesOf(product: Product): Alias[] {
    return this.aliases.filter((alias) => alias.product === product);
  }

  /** The products that it is built into, at any depth. */
  fathersOf(part: Product): Set<Product> {
    // With a disk in a server and the server in a rack, the disk yields server and rack. A father
    // already found isn't climbed again, which spares repeated work and would end the climb even
    // in a loop.
    const found = new Set<Product>();
    const climb = (from: Product) => {
      for (const { father } of this.usesOf(from)) {
        if (found.has(father)) continue;
        found.add(father);
        climb(father);
      }
    };
    climb(part);
    return found;
  }

  /**
   * Any role counts: father, part, either half of a likeness, either side of an alias, and also a
   * father whose groups are still empty.
   */
  isUsed(product: Product): boolean {
    return (
      [...this.lines, ...this.groups].some(({ father }) => father === product) ||
      this.usesOf(product).length > 0 ||
      this.likenesses.some(({ pair }) => pair.includes(product)) ||
      this.aliases.some((alias) => alias.product === product || alias.origin === product)
    );
  }

  addLine(father: Product, part: Product, own: Partial<BomLine> = {}): BomLine {
    // If A contains B, adding A to B is refused because the fathers of B include A. This keeps the
    // bill of materials free of loops at any depth.
    if (father === part || this.fathersOf(father).has(part))
      throw new Refusal(`${part.pn}包含${father.pn}，不能作为其组件`);
    // Groups make no difference here: a part stands once under a father, whether grouped or not.
    if (this.componentsOf(father).some((line) => line.part === part))
      throw new Refusal(`${part.pn}已是${father.pn}的组件`);
    // `own` is spread last, so whatever the caller gives wins over the defaults, the review
    // included.
    const line: BomLine = {
      id: this.nextId(),
      father,
      part,
      // Of a group's components one is chosen.
      kind: own.group ? 'A' : 'S',
      qty: 1,
      min: 1,
      max: 1,
      step: 1,
      fixed: false,
      review: 'YN',
      ...own,
    };
    this.lines.push(line);
    return line;
  }

  addGroup(father: Product, name: string): BomGroup {
    const group = { id: this.nextId(), father, name };
    // The name is checked before the push, so a refused name leaves no group behind.
    this.nameGroup(group, name);
    this.groups.push(group);
    return group;
  }

  nameGroup(group: BomGroup, name: string): void {
    if (!name.trim()) throw new Refusal('组名不能为空');
    // The group itself is passed over, so it may be given its present name again.
    if (this.groupsOf(group.father).some((one) => one !== group && one.name === name))
      throw new Refusal(`已存在名为${name}的组`);
    group.name = name;
  }

  addLikeness(kind: Likeness['kind'], one: Product, other: Product): Likeness {
    // `like` looks at the pair from both sides, so A with B also bars B with A. The same pair may
    // still be held once as "g" and once as "s".
    if (one === other || this.like(one, kind).some((held) => held.other === other))
      throw new Refusal(`${other.pn}已在列表中`);
    const likeness: Likeness = { id: this.nextId(), kind, pair: [one, other], review: 'YN' };
    this.likenesses.push(likeness);
    return likeness;
  }

  addAlias(product: Product, origin: Product): Alias {
    if (product === origin || this.aliasesOf(product).some((alias) => alias.origin === origin))
      throw new Refusal(`${origin.pn}已在列表中`);
    const alias: Alias = { id: this.nextId(), product, origin, review: 'YN' };
    this.aliases.push(alias);
    return alias;
  }

  find<Relation extends Reviewed>(among: Relation[], id: unknown): Relation {
    // Ids are numbers here but arrive as text from a query, hence the comparison as text. A
    // missing id matches nothing and is refused.
    const found = among.find((one) => String(one.id) === String(id));
    if (!found) throw new Refusal('该产品关系不存在或已被删除');
    return found;
  }

  /** What has been approved stays. */
  remove<Relation extends Reviewed>(among: Relation[], id: unknown): void {
    const relation = this.find(among, id);
    if (relation.review === 'Y') throw new Refusal('产品关系审核已通过,不可以删除!');
    among.splice(among.indexOf(relation), 1);
  }

  removeGroup(id: unknown, father: Product): void {
    const group = this.groupNamed(id);
    if (group.father !== father) throw new Refusal('该组不存在或已被删除');
    // Lines of a removed group would keep pointing to it and then show up neither among the
    // ungrouped components nor in a group.
    if (this.lines.some((line) => line.group === group))
      throw new Refusal('组内还有产品,不可以删除!');
    this.groups.splice(this.groups.indexOf(group), 1);
  }

  groupNamed(id: unknown): BomGroup {
    const group = this.groups.find((one) => String(one.id) === String(id));
    if (!group) throw new Refusal('该组不存在或已被删除');
    return group;
  }

  /** A product can't take the place of its own component. */
  refuseReplacing(old: Product, by: Product): void {
    if (old === by) throw new Refusal('不能替换为同一产品');
    // Both directions are barred: putting a server in place of its own disk, or the disk in place
    // of the server, would make a product contain itself.
    if (this.fathersOf(old).has(by) || this.fathersOf(by).has(old))
      throw new Refusal(`${old.pn}与${by.pn}有组件关系，不能替换`);
  }

  /** From now on every relation names the new product. What would then stand twice, or name only itself, goes. */
  replace(old: Product, by: Product): void {
    const swap = (one: Product) => (one === old ? by : one);
    // `change` rewrites a relation and returns its key, whose first two entries must be the two
    // product ids. Of equal keys the earliest stays: with lines A-old and A-by both become "A,by"
    // and the second goes.
    const moved = <Relation>(all: Relation[], change: (one: Relation) => string[]) => {
      const seen = new Set<string>();
      const kept = all.filter((one) => {
        const [first, second, ...more] = change(one);
        const key = [first, second, ...more].join();
        const twice = first === second || seen.has(key);
        seen.add(key);
        return !twice;
      });
      all.splice(0, all.length, ...kept);
    };
    // The group objects stay the same, so lines that point to them still belong to them.
    for (const group of this.groups) group.father = swap(group.father);
    moved(this.lines, (line) => {
      Object.assign(line, { father: swap(line.father), part: swap(line.part) });
      return [line.father.id, line.part.id];
    });
    moved(this.likenesses, (one) => {
      one.pair = [swap(one.pair[0]), swap(one.pair[1])];
      // Sorting makes A with B and B with A one key. The kind is added after the sort, so it can't
      // slip among the first two entries.
      return [...one.pair.map(({ id }) => id).sort(), one.kind];
    });
    moved(this.aliases, (alias) => {
      Object.assign(alias, { product: swap(alias.product), origin: swap(alias.origin) });
      return [alias.product.id, alias.origin.id];
    });
  }
}
