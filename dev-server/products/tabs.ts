/*
 * Tells, by picker type, which products a relation already holds and how a chosen one is added.
 * Each entry of RELATION_KINDS pairs two functions that work on the master's `relations`, with the
 * product at hand as the starting point; types 0 and 3 share one builder.
 */
import type { Products } from './master';
import type { BomGroup, Product } from './records';

/** How a relation is offered new products, by the `type` of its picker. */
interface RelationKind {
  /** What it already holds. */
  held: (master: Products, father: Product) => Product[];
  add: (master: Products, father: Product, chosen: Product, group?: BomGroup) => unknown;
}

const likeness = (kind: 'g' | 's'): RelationKind => ({
  held: ({ relations }, father) => relations.like(father, kind).map(({ other }) => other),
  add: ({ relations }, father, chosen) => relations.addLikeness(kind, father, chosen),
});

export const RELATION_KINDS: Record<string, RelationKind> = {
  0: likeness('s'),
  1: {
    held: ({ relations }, father) => relations.componentsOf(father).map(({ part }) => part),
    add: ({ relations }, father, chosen, group) => relations.addLine(father, chosen, { group }),
  },
  2: {
    // The product at hand is the part here, so `add` passes the chosen one first, as the father.
    held: ({ relations }, part) => relations.usesOf(part).map(({ father }) => father),
    add: ({ relations }, part, chosen) => relations.addLine(chosen, part),
  },
  3: likeness('g'),
  4: {
    held: ({ relations }, product) => relations.aliasesOf(product).map(({ origin }) => origin),
    add: ({ relations }, product, chosen) => relations.addAlias(product, chosen),
  },
};
