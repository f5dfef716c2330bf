import type { Company } from '../company';
import { cities, provinces, type Place } from '../company/places';
import type { Project } from '../company/projects';
import type { Account } from '../types';

/** Where a group of engineers works. */
export interface Area {
  id: string;
  name: string;
  /** All others belong to the last area. */
  provinces: string;
}

export const AREAS: Area[] = [
  { id: '11', name: '上海区', provinces: '上海市' },
  { id: '12', name: '华北区', provinces: '北京市 天津市 河北省 山西省 内蒙古自治区 山东省' },
  { id: '13', name: '华东区', provinces: '江苏省 浙江省 安徽省 福建省 江西省' },
  { id: '14', name: '华南区', provinces: '广东省 广西壮族自治区 海南省 湖北省 湖南省' },
  { id: '15', name: '西北区', provinces: '' },
];

export const provinceOf = ({ pid }: Place): Place => provinces.find(({ id }) => id === pid)!;

export const areaOfCity = (city: Place): Area =>
  AREAS.find((area) => area.provinces.includes(provinceOf(city).name)) ?? AREAS.at(-1)!;

export const areaOf = ({ area }: Account): Area => AREAS.find(({ id }) => id === area) ?? AREAS[0];

/** The city from which a province is served: its largest one. */
export const zoneOf = (province: Place): string =>
  cities.find(({ pid }) => pid === province.id)?.name ?? '';

/** The ticket server numbers cities in its own way; phones know this one by its number. */
export const cityId = ({ id, name }: Place): string =>
  name === '上海市' ? '350008726' : String(350000000 + id);

/** Who works in an area. */
export const engineersOf = (accounts: Account[], area: Area): Account[] =>
  accounts.filter((one) => one.supportLine && areaOf(one) === area);

/** Sales and service share their areas. */
export const salesArea = ({ name }: Pick<Area, 'name'>): string => name.replace('区', '销售区');

/** The service areas as the reports count them: what tests add has people and a project of its own. */
export class Areas {
  readonly all = [...AREAS];
  private readonly projects = new Map<string, Area>();

  constructor(
    private readonly nextId: () => number,
    private readonly company: Company,
  ) {}

  ofEngineer({ area }: Account): Area {
    return this.all.find(({ id }) => id === area) ?? this.all[0];
  }

  /** Where its customer is. */
  ofProject({ id, customer }: Project): Area {
    const city = this.company.customers.find((one) => one.id === customer.id)?.city;
    return this.projects.get(id) ?? (city ? areaOfCity(city) : this.all[0]);
  }

  add(): { area: Area; project: Project } {
    const id = String(this.nextId());
    const area = { id, name: `新区${id}`, provinces: '-' };
    const { projects } = this.company;
    const project = { ...projects.find(({ num }) => num.startsWith('ZC'))!, id, num: `ZC${id}` };
    this.all.push(area);
    projects.push(project);
    this.projects.set(id, area);
    return { area, project };
  }
}
