/*
 * Links seeded products to one another through `relations`: machines to models, models to parts,
 * parts to similar parts, own products to aliases. A maker's letter goes in front of the bare
 * numbers in the tables, so one set of builds serves every maker. Products are looked up, not
 * created, so every number put together here must already be in `products`.
 */
import { MAKERS, OWN_BRAND } from './catalogue';
import type { Product } from './records';
import type { Relations } from './relations';

/** Components by machine: what always belongs to it, and of which parts one is chosen. The maker prescribes the first. */
const BUILDS: Record<string, { always: string; groups: Record<string, string> }> = {
  SW5700: {
    always: 'MPU-2 PSU-1200 FAN-48',
    groups: { Group1: 'LPU-48', 'Group3 备用': 'SFP-10G' },
  },
  RT3200: { always: 'MPU-2 PSU-750 FAN-48', groups: { Group1: 'LPU-48 SFP-10G' } },
  SR650: {
    always: 'MB-650 CPU-6248 MEM-32+ECC FAN-48',
    groups: { Group1: 'HDD-4T HDD-8T SSD-960', 'Group3 备用': 'PSU-750 PSU-1200' },
  },
  DS5500: {
    always: 'RAID-8 PSU-1200 FAN-48',
    groups: { Group1: 'HDD-4T HDD-8T', 'Group3 备用': 'SSD-960' },
  },
};

const EQUIVALENTS = [['HDD-4T', 'HDD-8T']];
const SUBSTITUTES = [
  ['PSU-750', 'PSU-1200'],
  ['HDD-4T', 'SSD-960'],
];

export function seedRelations(relations: Relations, products: Product[]): void {
  // The `!` checks nothing at run time: an unknown number would be passed on as undefined.
  const named = (pn: string) => products.find((one) => one.pn === pn)!;
  const review = 'Y';

  for (const letter of Object.values(MAKERS)) {
    for (const [machine, { always, groups }] of Object.entries(BUILDS)) {
      for (const model of ['-B', '-E']) {
        const product = named(`${letter}${machine}${model}`);
        const part = (pn: string) => named(`${letter}${pn}-FC`);
        relations.addLine(named(letter + machine), product, { kind: 'O', min: 0, review });
        always.split(' ').forEach((pn, index) => {
          // The place in `always` is the quantity: an SW5700 takes one MPU-2, two PSU-1200 and
          // three FAN-48. Reordering the text changes the amounts and which part is fixed.
          const [qty, fixed] = [index + 1, index === 0];
          relations.addLine(product, part(pn), { qty, min: qty, max: qty, fixed, review });
        });
        for (const [name, pns] of Object.entries(groups)) {
          // The group must exist before its lines, which refer to it; -B and -E each get their
          // own.
          const group = relations.addGroup(product, name);
          // The larger model is still under review.
          const state = model === '-B' ? 'Y' : 'YN';
          for (const pn of pns.split(' '))
            relations.addLine(product, part(pn), { group, max: 8, review: state });
        }
      }
    }
    const pair = ([one, other]: string[]) => [named(letter + one), named(letter + other)] as const;
    for (const pns of EQUIVALENTS) relations.addLikeness('g', ...pair(pns)).review = review;
    for (const pns of SUBSTITUTES) relations.addLikeness('s', ...pair(pns)).review = review;
  }

  // Here the component is the father, and its number without the final `-FC` names the part.
  for (const component of products.filter(({ sku }) => sku === 'CFC'))
    relations.addLine(component, named(component.pn.replace(/-FC$/, '')), { review });

  for (const own of products.filter(({ brand, pn }) => brand.name === OWN_BRAND && /^MV/.test(pn)))
    for (const letter of Object.values(MAKERS))
      relations.addAlias(own, named(own.pn.replace('MV-', letter))).review =
        letter === 'H' ? 'Y' : 'YN';
}
