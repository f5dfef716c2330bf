import { Injectable, inject } from '@angular/core';
import { Answer, ListAnswer } from '../../lists/answer';
import { Code, same } from '../../models/codes';
import { ProductCategory, ValueName } from '../../models/products/product';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';

type Options = ProductCategory[] | Answer<ProductCategory[]>;

/**
 * What products are sorted by. Its getters are the options of choices: until the lists have come, that is the answer
 * itself, which says so there and can be asked again.
 */
export class Categories extends ListAnswer<ProductCategory> {
  /** By their types, once they have come. */
  lists?: Record<'categories' | 'brands' | 'subcategories', ProductCategory[]>;
  private offered?: { category?: Code; held?: Code; rows: ProductCategory[] };

  override async ask() {
    const came = await super.ask();
    const of = (type: string) => (this.value ?? []).filter((row) => same(row.type, type));
    if (came) this.lists = { categories: of('1'), brands: of('2'), subcategories: of('3') };
    return came;
  }

  get categories(): Options {
    return this.lists?.categories ?? this;
  }

  get brands(): Options {
    return this.lists?.brands ?? this;
  }

  /** Those of a category, and the one that a record or a filter still holds from another category. */
  subcategoriesOf(category: Code | undefined, held?: Code): Options {
    if (!this.lists) return this;
    const before = this.offered;
    if (before && before.held === held) return before.rows;
    const of = before ? before.category : category;
    const rows = this.lists.subcategories.filter(
      ({ id, parent_id }) => same(parent_id, of) || same(id, held),
    );
    this.offered = { category: of, held, rows };
    return rows;
  }

  /** Another category was chosen, or none any more: from now on that one's subcategories are offered. */
  categoryChanged() {
    this.offered = undefined;
  }
}

/** The lists from which a product's members are chosen; the page that shows one asks for it. */
@Injectable({ providedIn: 'root' })
export class ProductLookups {
  private readonly erp = inject(WorkflowProvider);

  categories() {
    return new Categories(() => this.get<ProductCategory>('searchCategory'));
  }

  kinds() {
    return this.list<ValueName>('findKindType');
  }

  attributes() {
    return this.list<ValueName>('getMtype', { type: 'MATYPE' });
  }

  units() {
    return this.list<ValueName>('getMtype', { type: 'MUNITS' });
  }

  priceTypes() {
    return this.list<ValueName>('findPriceType');
  }

  /** Any other list of the same server. */
  list<Row extends object>(name: string, query: Record<string, Code> = {}) {
    return new ListAnswer(() => this.get<Row>(name, query));
  }

  private get<Row>(name: string, query: Record<string, Code> = {}) {
    return this.erp.getCommonUrlInfo<Row[]>(`/api/v1/mproduct/${name}`, query);
  }
}
