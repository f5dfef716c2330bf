/*
 * Makes the company's customers from a table of short names by industry. The order matters: ids,
 * grades, cities and addresses follow from the position, and opportunity draws its customers from
 * the first six.
 */
import { cities, type Place } from './places';

export interface Customer {
  id: string;
  code: string;
  /** As colleagues call it. */
  short: string;
  name: string;
  industry: string;
  grade: string;
  city: Place;
  address: string;
}

const CUSTOMERS = {
  金融: ['东海银行', '华远证券', '安泰保险', '浦江信托', '汇丰源支付', '长风期货'],
  交通: ['江南地铁', '远航港务', '蓝天机场', '通达高速', '顺行公交'],
  医疗: ['临港医院', '仁康医院', '博济医药', '康宁体检'],
  制造: ['瑞丰制造', '精工机床', '恒力重工', '新芯半导体', '绿驰汽车', '宏图家电'],
  传媒: ['星河传媒', '晨光出版', '视界影业'],
  教育: ['明德大学', '启明中学', '育才教育'],
  能源: ['华北电网', '清源水务', '蓝焰燃气', '金阳光伏'],
};

/** Whom the first projects were for. */
const FIRST = ['东海银行', '江南地铁', '华远证券', '临港医院', '瑞丰制造', '星河传媒'];

const STREETS = ['中山路', '人民路', '建设大道', '科技园路', '滨江大道'];

/** The oldest customers stand first. */
export function seedCustomers(): Customer[] {
  const all = Object.entries(CUSTOMERS).flatMap(([industry, names]) =>
    names.map((short) => ({ short, industry })),
  );
  // Names in FIRST get their position, 0 to 5, the others 98. The sort is stable, so those keep
  // the order of the table.
  const age = ({ short }: { short: string }) => (FIRST.indexOf(short) + 1 || 99) - 1;
  return all
    .sort((one, other) => age(one) - age(other))
    .map(({ short, industry }, index) => {
      // Steps of four spread customers over the cities: index 1, 江南地铁, gets cities[4], 南京市, with
      // id 6002 and 人民路25号.
      const city = cities[(index * 4) % cities.length];
      return {
        id: String(6001 + index),
        code: `KH${6001 + index}`,
        short,
        name: `${short}股份有限公司`,
        industry,
        grade: ['A级', 'B级', 'C级'][index % 3],
        city,
        address: `${city.name}${STREETS[index % STREETS.length]}${18 + index * 7}号`,
      };
    });
}
