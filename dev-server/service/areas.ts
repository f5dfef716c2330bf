import type { Account } from '../types';

/** Where a group of engineers works. */
export interface Area {
  id: string;
  name: string;
}

export const AREAS: Area[] = [
  { id: '11', name: '上海区' },
  { id: '12', name: '华北区' },
  { id: '13', name: '江苏区' },
  { id: '14', name: '浙江区' },
  { id: '15', name: '华南区' },
];

export interface City {
  id: string;
  name: string;
  province: Province;
  area: Area;
}

export interface Province {
  id: string;
  name: string;
  /** The site from which it is served. */
  zone: string;
  cities: City[];
}

/** Phones know this city by its id. */
const SHANGHAI = '350008726';

const provinceOf = (
  id: string,
  name: string,
  zone: string,
  area: string,
  cities: [id: string, name: string][],
): Province => {
  const province: Province = { id, name, zone, cities: [] };
  province.cities = cities.map(([id, name]) => ({ id, name, province, area: areaOf(area) }));
  return province;
};

export const areaOf = (id: string | undefined): Area =>
  AREAS.find((area) => area.id === id) ?? AREAS[0];

export const PROVINCES: Province[] = [
  provinceOf('310000', '上海市', '上海市', '11', [[SHANGHAI, '上海市']]),
  provinceOf('110000', '北京市', '北京市', '12', [['350001101', '北京市']]),
  provinceOf('320000', '江苏省', '南京市', '13', [
    ['350003201', '南京市'],
    ['350003205', '苏州市'],
    ['350003202', '无锡市'],
  ]),
  provinceOf('330000', '浙江省', '杭州市', '14', [
    ['350003301', '杭州市'],
    ['350003302', '宁波市'],
  ]),
  provinceOf('440000', '广东省', '广州市', '15', [
    ['350004401', '广州市'],
    ['350004403', '深圳市'],
  ]),
];

export const CITIES = PROVINCES.flatMap(({ cities }) => cities);

export const cityNamed = (name: string): City =>
  CITIES.find((city) => city.name.startsWith(name)) ?? CITIES[0];

/** The engineers of an area; colleagues from elsewhere help nobody. */
export const engineersOf = (accounts: Account[], area: Area): Account[] =>
  accounts.filter((one) => one.supportLine && areaOf(one.area) === area);
