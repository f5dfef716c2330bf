/*
 * Builds the device records that the service starts with, a hundred in all, from the company's
 * projects and customers and from the given machines. A running index picks id, serial number,
 * product, level and cover, so that the mix is spread evenly and is the same at each start. One
 * helper then flattens each plan into a record, copying names out of project, customer and product
 * and deriving the region from the customer's city.
 */
import type { Company } from '../company';
import type { Customer } from '../company/customers';
import type { Project } from '../company/projects';
import type { Product } from '../products/records';
import { dayText, daysAfter, now } from '../time';
import { areaOfCity, provinceOf, salesArea, zoneOf } from './areas';
import type { Device } from './records';

const LEVELS = ['7*24*4', '5*9NBD', '7*24NBD', '5*11NBD'];

interface Plan {
  id: string;
  sn: string;
  product: Product;
  customer: Customer;
  project: Project;
  level: string;
  cover?: string;
  inService?: boolean;
  outsourced?: boolean;
}

function deviceOf({ cover = '1201', inService = true, outsourced = false, ...plan }: Plan): Device {
  const { id, sn, product, customer, project, level } = plan;
  const { city } = customer;
  const province = provinceOf(city);
  const area = areaOfCity(city).name;
  // Without service the end date is 40 days before the moment of seeding, whatever the project
  // says. The location type hangs on the number's prefix alone: ZC2001 is maintenance, while
  // P2013W and Z1001 count as integration.
  return {
    id,
    product,
    customer,
    project,
    cover,
    inService,
    outsourced,
    asset: {
      asset_model: product.pn,
      asset_sn: sn,
      asset_desc: product.description,
      asset_make: product.brand.name,
      asset_contract_cust_name: customer.name,
      asset_cust_name3: customer.name,
      asset_cust_name: customer.name,
      asset_type: product.category.name,
      asset_type_mid: product.subcategory.name,
      asset_type_sub: product.subcategory.name,
      asset_start: project.from,
      asset_end: inService ? project.to : dayText(daysAfter(now(), -40)),
      area_province: province.name,
      area_city: city.name,
      service_area: zoneOf(province),
      area_name: area,
      sale_area: salesArea({ name: area }),
      asset_addr: customer.address,
    },
    location: {
      loc_num: project.num,
      loc_type: project.num.startsWith('ZC') ? '维保项目' : '集成项目',
      loc_name: project.name,
      isvip: customer.grade === 'A级' ? '1' : '0',
      iskav: customer.grade === 'A级' ? '是' : '否',
      loc_desc: `${customer.short}设备维护，服务级别${level}`,
    },
    serviceLevel: level,
  };
}

/** Six devices of each maintained customer, and one that each rule for opening an event refuses. */
export function seedDevices({ customers, projects }: Company, machines: Product[]): Device[] {
  // `plan` is spread last, so it overrides what the index chose. Index 13 gives id 400014,
  // SN100014, level 5*9NBD and cover 1201.
  const onProject = (num: string, index: number, plan: Partial<Plan> = {}) => {
    const project = projects.find((one) => one.num === num)!;
    const customer = customers.find(({ id }) => id === project.customer.id)!;
    return deviceOf({
      id: String(400001 + index),
      sn: `SN${100001 + index}`,
      product: machines[index % machines.length],
      customer,
      project,
      level: LEVELS[index % LEVELS.length],
      cover: ['1201', '1201', '1201', '1203', '1201', '102962'][index % 6],
      ...plan,
    });
  };
  // The index runs on from 0 to 99 through all the groups, which keeps ids unique. Six in a row
  // share a project: index 13 falls to ZC2003.
  return [
    ...Array.from({ length: 72 }, (_, index) =>
      onProject(`ZC${2001 + Math.floor(index / 6)}`, index),
    ),
    onProject('ZC2001', 72, { sn: 'SN200001', outsourced: true }),
    onProject('P2013W', 73, { sn: 'SN200002' }),
    onProject('ZC2001', 74, { sn: 'SN200003', inService: false }),
    onProject('Z1001', 75, { sn: 'SN200004' }),
    // A cabinet full of them, all under its own SN. The last ones are no longer covered.
    ...Array.from({ length: 24 }, (_, place) =>
      onProject('ZC2001', 76 + place, { sn: 'SN200005', inService: place < 21 }),
    ),
  ];
}
