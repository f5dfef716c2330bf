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
  private offered?: ProductCategory[];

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
    this.offered ??= this.lists?.subcategories.filter(
      ({ id, parent_id }) => same(parent_id, category) || same(id, held),
    );
    return this.offered ?? this;
  }

  /** Another category was chosen: its subcategories are offered from now on. */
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
