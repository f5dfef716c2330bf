/*
 * Makes the list of addresses that forms choose from and checks places that belong together.
 * Seeding goes from a county up to its city and province, and placesOf turns the three ids into
 * names.
 */
import { cities, counties, provinces } from './places';

/** A street address that forms choose from. */
export interface Address {
  id: number;
  name: string;
  region: string;
  /** Empty where the province is a city itself. */
  city: string;
  county: string;
  postal: string;
}

const STREETS = ['人民路', '中山路', '建设路', '解放路', '长江路', '文化路', '和平路'];

/**
 * Form values may come as strings: "8001" finds 8001, while undefined becomes NaN and finds
 * nothing.
 */
export const byId = <Row extends { id: number }>(rows: Row[], id: unknown): Row | undefined =>
  rows.find((row) => row.id === Number(id));

/** Province, city and county of an address; nothing where they don't belong together. */
export function placesOf(province: unknown, city: unknown, county: unknown) {
  const [region, town, district] = [
    byId(provinces, province),
    byId(cities, city),
    byId(counties, county),
  ];
  // An unknown city or county fails here too, as its pid is undefined.
  if (!region || town?.pid !== region.id || district?.pid !== town.id) return undefined;
  return {
    region: region.name,
    city: town.name === region.name ? '' : town.name,
    county: district.name,
  };
}

export function seedAddresses(): Address[] {
  const streets = ['张江路1000号', '福州路318号', ...STREETS.map((street) => `${street}66号`)];
  // Ids run from 8001; formerEmployee picks homes from 8001 to 8020. The nine fixed streets come
  // first, then computed ones: index 9 gives 建设路333号.
  return counties.slice(0, 60).map((county, index) => {
    const city = byId(cities, county.pid)!;
    return {
      id: 8001 + index,
      name: streets[index] ?? `${STREETS[index % STREETS.length]}${(index * 37) % 900}号`,
      ...placesOf(city.pid, city.id, county.id)!,
      postal: String(200000 + index * 100),
    };
  });
}

export const fullAddress = ({ region, city, county, name }: Address): string =>
  [region, city, county, name].join('');
