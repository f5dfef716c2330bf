import { FREE } from '../../forms/field-row';
import { RecordRow, RowTraits } from '../../forms/record-rows';
import { Code } from '../../models/codes';
import { SKUS } from '../../models/products/product';
import { ProductLookups } from './product-lookups';

/** What the menu of every product list has beside the code, which is also its search text; "0" stands for any. */
interface MenuFilter {
  brand: Code;
  category: Code;
  subcategory: Code;
  kind: Code;
  pnum: string;
  applicable: string;
  desc: string;
}

interface ProductFilter extends MenuFilter {
  pname: string;
}

/** A menu that lets everything pass. `own` is the choice that only this list has. */
export const anyProduct = <Own extends string>(own: Own) =>
  ({
    brand: '0',
    category: '0',
    subcategory: '0',
    kind: '0',
    pnum: '0',
    [own]: '0',
    applicable: '',
    desc: '',
  }) as MenuFilter & Record<Own, string>;

const free = () => FREE;

/** A choice of a filter menu or a form, from a list of the ERP. */
export const choiceOf = <Record>(
  options: RowTraits<Record>['options'],
  traits: RowTraits<Record> = {},
): RowTraits<Record> => ({
  kind: 'choice',
  textKey: 'name',
  none: '0',
  right: free,
  options,
  ...traits,
});

/** Something that the user types. */
export const typed = <Record>(traits: RowTraits<Record> = {}): RowTraits<Record> => ({
  right: free,
  ...traits,
});

/** The filter menu of a product list, with the lists from which is chosen. `own` is the row that only this list has. */
export class ProductFilters<Filter extends ProductFilter> {
  private readonly categories;
  readonly kinds;
  readonly rows: RecordRow<Filter>[];

  constructor(lookups: ProductLookups, own: RecordRow<Filter>) {
    const categories = (this.categories = lookups.categories());
    this.kinds = lookups.kinds();
    void categories.ask();
    void this.kinds.ask();
    const byId = { valueKey: 'id' };
    this.rows = [
      ['产品代号', 'pname', typed()],
      ['品牌', 'brand', choiceOf(() => categories.brands, byId)],
      ['大类', 'category', choiceOf(() => categories.categories, byId)],
      [
        '小类',
        'subcategory',
        choiceOf(
          ({ category, subcategory }) => categories.subcategoriesOf(category, subcategory),
          byId,
        ),
      ],
      ['分类', 'kind', choiceOf(this.kinds)],
      ['识别码', 'pnum', choiceOf(SKUS)],
      own,
      ['适用机型', 'applicable', typed()],
      ['描述', 'desc', typed({ kind: 'area' })],
    ];
  }

  /** Another category has other subcategories; the chosen one stays. */
  changed(member: string) {
    if (member === 'category') this.categories.categoryChanged();
  }
}

/** The server knows codes and descriptions in capitals only. */
export const inCapitals = <Filter extends ProductFilter>(filter: Filter): Filter => ({
  ...filter,
  pname: filter.pname.toUpperCase(),
  applicable: filter.applicable.toUpperCase(),
  desc: filter.desc.toUpperCase(),
});

/** The choice that lists of the product master have beside all others. */
export const REVIEW_FILTER: RecordRow<ProductFilter & { check: string }> = [
  '审核状态',
  'check',
  choiceOf([
    { value: 'Y', name: '通过' },
    { value: 'N', name: '否决' },
    { value: 'YN', name: '未审核' },
  ]),
];
