import type { ProductCategory } from '../../src/app/models/products/product';
import type { Person } from '../types';

/** Y passed, N rejected or withdrawn, YN never reviewed: as the lists are filtered. */
export type Review = 'Y' | 'N' | 'YN';

export interface Stamp {
  by: Person;
  at: string;
}

/** What can be bought, sold, kept in stock and built into something. */
export interface Product {
  id: string;
  /** The maker's number, by which everybody asks for it. */
  pn: string;
  service: boolean;
  brand: ProductCategory;
  category: ProductCategory;
  subcategory: ProductCategory;
  /** Codes of `codes.ts`; the empty text where nothing was chosen. */
  kind: string;
  sku: string;
  attribute: string;
  unit: string;
  priceType: string;
  /** Days; empty when there are none. */
  released: string;
  ended: string;
  description: string;
  created: Stamp;
  updated?: Stamp;
  verified?: Stamp;
  review: Review;
  opinion: string;
  /** Out of use: nobody is offered it, but it can be taken up again. */
  discarded: boolean;
}

/** Components of which one is built in. */
export interface BomGroup {
  id: number;
  father: Product;
  name: string;
}

/** A component of a product. */
export interface BomLine {
  id: number;
  father: Product;
  part: Product;
  group?: BomGroup;
  /** A code of `LINE_KINDS`. */
  kind: string;
  qty: number;
  min: number;
  max: number;
  step: number;
  /** The maker prescribes it as it is. */
  fixed: boolean;
  review: Review;
}

/** Two products that replace each other: fully ("g"), or when need be ("s"). */
export interface Likeness {
  id: number;
  kind: 'g' | 's';
  pair: [Product, Product];
  review: Review;
}

/** The other maker's product that one of the own brand stands for. */
export interface Alias {
  id: number;
  product: Product;
  origin: Product;
  review: Review;
}
