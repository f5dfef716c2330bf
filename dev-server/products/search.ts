/*
 * Narrows a list of products by the query of a request. Each known name with a value adds a
 * condition, and a product must meet them all. Names that neither table knows, such as those for
 * paging, are passed over, so callers can hand in the whole query. The order of the products is
 * kept.
 */
import type { Products } from './master';
import type { Product } from './records';

type Query = Record<string, string | undefined>;

/** Choices that narrow a product list, by their names in its query. The empty text and "0" stand for any. */
const CODES: Record<string, (product: Product) => unknown> = {
  brand: ({ brand }) => brand.id,
  category: ({ category }) => category.id,
  subcategory: ({ subcategory }) => subcategory.id,
  kind: ({ kind }) => kind,
  pnum: ({ sku }) => sku,
  sku: ({ sku }) => sku,
  check: ({ review }) => review,
  price_type: ({ priceType }) => priceType,
};

/**
 * Case and outer blanks are ignored, so a text of blanks alone fits everything.
 */
const contains = (text: string, part: string): boolean =>
  text.toUpperCase().includes(part.trim().toUpperCase());
/**
 * Whole ids are compared after splitting, so "12" isn't found in "112,113".
 */
const lists = (ids: string, { id }: Product): boolean => ids.split(',').includes(id);

/** Everything else; the empty text stands for any. */
const TEXTS: Record<string, (product: Product, text: string, master: Products) => boolean> = {
  pname: ({ pn }, text) => contains(pn, text),
  desc: ({ description }, text) => contains(description, text),
  keyword: ({ pn, description }, text) => contains(pn, text) || contains(description, text),
  // Fits a product if something it is built into, at any depth, has the text in its number.
  applicable: (product, text, { relations }) =>
    [...relations.fathersOf(product)].some(({ pn }) => contains(pn, text)),
  inids: (product, ids) => lists(ids, product),
  notid: (product, ids) => !lists(ids, product),
  notids: (product, ids) => !lists(ids, product),
  // Codes in quotes, parted by commas.
  nosku: ({ sku }, codes) => !codes.split(',').includes(`'${sku}'`),
};

export function search(products: Product[], query: Query, master: Products): Product[] {
  // The conditions in use are picked once, before the products are gone through. "0" switches off
  // a code here, but in the texts below it is searched for like any other.
  const codes = Object.entries(CODES).filter(([name]) => query[name] && query[name] !== '0');
  const texts = Object.entries(TEXTS).filter(([name]) => query[name]);
  return products.filter(
    (product) =>
      codes.every(([name, code]) => String(code(product)) === query[name]) &&
      texts.every(([name, fits]) => fits(product, query[name]!, master)),
  );
}
