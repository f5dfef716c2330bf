import type { ProductCategory } from '../../src/app/models/products/product';
import { Refusal } from '../refusal';
import { now, timeText } from '../time';
import type { Account, Person } from '../types';
import { seedProducts } from './catalogue';
import { seedCategories } from './categories';
import type { Product, Stamp } from './records';
import { Relations } from './relations';
import { seedRelations } from './seed-relations';

/** What somebody fills in of a product. */
export type ProductForm = Pick<
  Product,
  | 'pn'
  | 'service'
  | 'brand'
  | 'category'
  | 'subcategory'
  | 'kind'
  | 'sku'
  | 'attribute'
  | 'unit'
  | 'released'
  | 'ended'
  | 'description'
>;

const stampOf = ({ person }: Account): Stamp => ({ by: person, at: timeText(now()) });

/** The one product master: whoever buys, sells, stores, lends or repairs something finds it here. */
export class Products {
  readonly categories: ProductCategory[] = seedCategories();
  readonly relations = new Relations();
  /** The newest first; discarded ones, too. */
  readonly all: Product[];

  constructor(
    private readonly nextId: () => number,
    manager: Person,
  ) {
    this.all = seedProducts(this.categories, manager);
    seedRelations(this.relations, this.all);
  }

  /** What is in use. */
  get current(): Product[] {
    return this.all.filter(({ discarded }) => !discarded);
  }

  /** What a new document may name. */
  get approved(): Product[] {
    return this.current.filter(({ review }) => review === 'Y');
  }

  /** Machines that customers have, and the parts that repair them. */
  get machines(): Product[] {
    return this.approved.filter(({ sku }) => sku === 'HM');
  }

  get spareParts(): Product[] {
    return this.approved.filter(({ priceType, sku }) => sku === 'CFRU' && priceType);
  }

  find(id: unknown): Product | undefined {
    return this.current.find((product) => product.id === String(id));
  }

  get(id: unknown): Product {
    const product = this.find(id);
    if (!product) throw new Refusal('产品不存在或已被删除');
    return product;
  }

  /** Ids joined by commas. */
  several(ids: unknown): Product[] {
    const products = String(ids ?? '')
      .split(',')
      .filter(Boolean)
      .map((id) => this.get(id));
    if (!products.length) throw new Refusal('请选择产品');
    return products;
  }

  /** Another product that is the same thing, whether it is in use or not. */
  double(
    { pn, category, brand, sku }: Partial<ProductForm> & { pn: string },
    id: unknown,
  ): Product | undefined {
    const doubles = this.all.filter(
      (one) =>
        one.id !== String(id) &&
        one.pn.toUpperCase() === pn.toUpperCase() &&
        one.category === category &&
        one.brand === brand &&
        one.sku === sku,
    );
    return doubles.find(({ discarded }) => !discarded) ?? doubles[0];
  }

  add(form: ProductForm, by: Account): Product {
    const product: Product = {
      ...form,
      id: String(this.nextId()),
      priceType: '',
      created: stampOf(by),
      review: 'YN',
      opinion: '',
      discarded: false,
    };
    this.all.unshift(product);
    return product;
  }

  /** Also takes up a discarded one. */
  change(id: string, form: ProductForm, by: Account): Product {
    const product = this.all.find((one) => one.id === id);
    if (!product) throw new Refusal('产品不存在');
    if (product.discarded) product.review = 'YN';
    if (product.review === 'Y') throw new Refusal('产品审核已通过,不可以修改!');
    return Object.assign(product, form, { discarded: false, updated: stampOf(by) });
  }

  review(products: Product[], passed: boolean, opinion: string, by: Account): void {
    if (!passed && !opinion.trim()) throw new Refusal('请输入审核意见！');
    const verified = stampOf(by);
    for (const product of products)
      Object.assign(product, { review: passed ? 'Y' : 'N', opinion, verified });
  }

  discard(products: Product[]): void {
    for (const { pn, review } of products)
      if (review === 'Y') throw new Refusal(`产品${pn}审核已通过,不可以删除!`);
    for (const product of products)
      if (this.relations.isUsed(product))
        throw new Refusal(`产品${product.pn}在产品关系中有定义,不可以删除!`);
    for (const product of products) product.discarded = true;
  }
}
