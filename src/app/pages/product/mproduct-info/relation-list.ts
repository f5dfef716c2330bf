import { Answer } from '../../../lists/answer';
import { Code, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { BomAlternative, BomInfo } from '../../../models/products/relations';
import { rowsIn } from '../../../models/server-reply';
import { Relation, RelationRow } from './relations';

interface Related {
  rows: RelationRow[];
  /** Components may lie in groups, too. */
  groups: BomAlternative[];
}

const idOf = ({ bomid, m_equivalence_id }: RelationRow) => bomid ?? m_equivalence_id;

/** What a product has of one kind of relation. */
export class RelationList extends Answer<Related> {
  constructor(
    readonly relation: Relation,
    request: () => Promise<RelationRow[] | Partial<BomInfo> | null>,
  ) {
    super(async () => {
      // Most relations are bare lists, which may come as null when they are empty.
      const reply = ((await request()) ?? {}) as Partial<BomInfo>;
      const groups = linesOf(reply.productGroupList).map((group) => {
        return { ...group, subList: linesOf(group.subList) };
      });
      return { rows: rowsIn(reply, 'productNotGroup'), groups };
    });
  }

  get rows() {
    return this.value?.rows ?? [];
  }

  get groups() {
    return this.value?.groups ?? [];
  }

  private get all() {
    return [...this.rows, ...this.groups.flatMap(({ subList }) => subList)];
  }

  get productIds(): Code[] {
    return this.all.flatMap(({ m_product_id }) => m_product_id ?? []);
  }

  /** Something else than the user may have changed it: collapsed groups stay so. */
  async renew() {
    const { groups } = this;
    if (!(await this.ask())) return;
    for (const group of this.groups) {
      const before = groups.find(({ m_product_id }) => same(m_product_id, group.m_product_id));
      group.selected = before?.selected;
    }
  }

  /** The line holds at once what was saved of it, also where the list has come anew since it was opened. */
  change(line: RelationRow, saved: RelationRow) {
    const shown = this.all.filter((row) => same(idOf(row), idOf(line)));
    for (const row of shown) Object.assign(row, saved);
  }
}
