/** By how long engineers have had their parts, in the order in which pages show it. */
export const TRANSIT_AGES = [
  { dayType: '1', title: '7天以内', count: 'count7', price: 'countPrice7' },
  { dayType: '5', title: '7天以上', count: 'countGt7', price: 'countPriceGt7' },
  { dayType: '2', title: '7~14天', count: 'count14', price: 'countPrice14' },
  { dayType: '3', title: '14~30天', count: 'count30', price: 'countPrice30' },
  { dayType: '4', title: '30天以上', count: 'countGt30', price: 'countPriceGt30' },
] as const;

export type TransitAge = (typeof TRANSIT_AGES)[number];
