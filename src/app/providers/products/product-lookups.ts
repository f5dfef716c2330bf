import { Injectable, inject } from '@angular/core';
import { Code, same } from '../../models/codes';
import { ProductCategory, ValueName } from '../../models/products/product';
import { readable } from '../../navigation/messages';
import { WorkflowProvider } from '../workflow/workflow-provider';

/** What products are sorted by. */
export class Categories {
  readonly brands: ProductCategory[];
  readonly categories: ProductCategory[];
  private readonly subcategories: ProductCategory[];

  constructor(rows: ProductCategory[] = []) {
    const of = (type: string) => rows.filter((row) => row.type === type);
    this.categories = of('1');
    this.brands = of('2');
    this.subcategories = of('3');
  }

  /** Those of a category, and the one that a record or a filter still holds from another category. */
  subcategoriesOf(category: Code | undefined, held?: Code) {
    return this.subcategories.filter(
      ({ id, parent_id }) => same(parent_id, category) || same(id, held),
    );
  }
}

/** The lists from which a product's members are chosen. One that does not come is empty. */
@Injectable({ providedIn: 'root' })
export class ProductLookups {
  private readonly erp = inject(WorkflowProvider);

  async categories() {
    return new Categories(await this.list<ProductCategory>('searchCategory'));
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

  /** Whether the user has a menu of that name. */
  async hasMenu(menuName: string) {
    return (await this.list('searchAccess', { menuName })).length > 0;
  }

  /** Any other list of the same server. */
  async list<Row>(name: string, query: Record<string, Code> = {}) {
    try {
      const rows = await this.erp.getCommonUrlInfo<Row[]>(`/api/v1/mproduct/${name}`, query);
      // A refusal comes in the list's place.
      return Array.isArray(rows) ? rows : [];
    } catch (failure) {
      console.warn(name, readable(failure));
      return [];
    }
  }
}
