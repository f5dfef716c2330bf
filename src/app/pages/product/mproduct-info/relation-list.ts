import { Answer } from '../../../lists/answer';
import { Code } from '../../../models/codes';
import { BomAlternative, BomInfo } from '../../../models/products/relations';
import { Relation, RelationRow } from './relations';

/** What a product has of one kind of relation; components may lie in groups. */
export class RelationList extends Answer<RelationRow[] | Partial<BomInfo>> {
  constructor(
    readonly relation: Relation,
    request: () => Promise<RelationRow[] | Partial<BomInfo>>,
  ) {
    super(async () => (await request()) ?? []);
  }

  get rows(): RelationRow[] {
    const { value = [] } = this;
    return Array.isArray(value) ? value : (value.productNotGroup ?? []);
  }

  get groups(): BomAlternative[] {
    const { value = [] } = this;
    return Array.isArray(value) ? [] : (value.productGroupList ?? []);
  }

  get productIds(): Code[] {
    const rows = [...this.rows, ...this.groups.flatMap(({ subList }) => subList)];
    return rows.flatMap(({ m_product_id }) => m_product_id ?? []);
  }
}
