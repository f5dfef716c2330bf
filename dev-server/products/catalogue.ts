import type { ProductCategory } from '../../src/app/models/products/product';
import type { Person } from '../types';
import { SERVICE_KIND } from './codes';
import type { Product, Review } from './records';

/** Makers whose products the company trades, with the letter before their numbers. */
export const MAKERS = { 瀚云: 'H', 恒达: 'X', 星锐: 'D' };
export const OWN_BRAND = 'MORVEL';

type Kind = [pn: string, subcategory: string, description: string];

const MACHINES: Kind[] = [
  ['SW5700', '交换机', '核心交换机 48端口万兆'],
  ['RT3200', '路由器', '边界路由器 双电源'],
  ['SR650', '机架服务器', '机架式服务器 2U 双路'],
  ['DS5500', '磁盘阵列', '双控磁盘阵列 25盘位 SAS'],
];

const PARTS: Kind[] = [
  ['PSU-750', '电源模块', '热插拔电源模块 750W'],
  ['PSU-1200', '电源模块', '热插拔电源模块 1200W'],
  ['HDD-4T', '硬盘', '企业级硬盘 4TB SAS 7.2K'],
  ['HDD-8T', '硬盘', '企业级硬盘 8TB SAS 7.2K'],
  ['SSD-960', '固态硬盘', '固态硬盘 960GB 读写均衡型'],
  ['MEM-32+ECC', '内存', '内存条 32GB DDR4 ECC'],
  ['CPU-6248', '处理器', '处理器 20核 2.5GHz'],
  ['MB-650', '主板', '服务器主板 双路'],
  ['RAID-8', '阵列卡', '阵列卡 8端口 2GB缓存'],
  ['SFP-10G', '光模块', '万兆多模光模块 850nm'],
  ['LPU-48', '业务板', '接口板 48端口'],
  ['MPU-2', '主控板', '主控板'],
  ['FAN-48', '风扇', '机箱风扇组件'],
];

const CABLES: Kind[] = [
  ['LC-LC', '光纤跳线', 'LC-LC 多模双芯光纤跳线'],
  ['RJ45', '网络跳线', '六类屏蔽网络跳线'],
  ['C13', '电源线', 'C13-C14 机柜电源线'],
].flatMap(([pn, subcategory, description]) =>
  [1, 2, 3, 5, 10].map((metres): Kind => [
    `${pn}-${metres}M`,
    subcategory,
    `${description} ${metres}米`,
  ]),
);

const SERVICES: Kind[] = [
  ['SVC-7X24X4', '维保服务', '原厂级维保服务 7×24小时响应 4小时到场'],
  ['SVC-5X9NBD', '维保服务', '标准维保服务 5×9小时响应 下一工作日到场'],
  ['SVC-INSTALL', '维保服务', '安装调试服务 按次'],
];

/** A sentence longer than a phone is wide: descriptions are what people paste from data sheets. */
const LICENCES: Kind[] = [
  [
    'LIC-BACKUP-ENTERPRISE-UNLIMITED',
    '软件许可',
    '企业级备份软件许可 不限客户端数量 含三年升级服务与远程技术支持，适用于物理服务器、虚拟化平台及主流数据库',
  ],
];

const OWN: Kind[] = PARTS.filter(([pn]) => /PSU-750|HDD-4T|SFP|FAN/.test(pn)).map(
  ([pn, subcategory, description]) => [`MV-${pn}`, subcategory, `自有品牌 ${description}`],
);

/** The master data as they are at the start. */
export function seedProducts(categories: ProductCategory[], by: Person): Product[] {
  const named = (name: string) => categories.find((one) => one.name === name)!;
  const subcategories = new Map(
    categories.filter(({ type }) => type === '3').map((one) => [one.name, one]),
  );
  let last = 2000;

  const product = (brand: string, sku: string, [pn, place, description]: Kind): Product => {
    const subcategory = subcategories.get(place)!;
    const category = categories.find(
      ({ id, type }) => type === '1' && String(id) === String(subcategory.parent_id),
    )!;
    const service = place === '维保服务';
    return {
      id: String(++last),
      pn,
      service,
      brand: named(brand),
      category,
      subcategory,
      kind: service ? SERVICE_KIND : place === '软件许可' ? '2' : '1',
      sku,
      attribute: brand === OWN_BRAND ? '12' : '13',
      unit: sku.startsWith('H') ? '21' : '22',
      priceType: '',
      released: `20${18 + (last % 4)}-0${1 + (last % 9)}-15`,
      ended: '',
      description,
      created: { by, at: '2021-03-15 09:30:00' },
      verified: { by, at: '2021-03-16 14:05:00' },
      review: 'Y',
      opinion: '',
      discarded: false,
    };
  };
  const ofAllMakers = (sku: string, kinds: Kind[], ending = '', remark = '') =>
    kinds.flatMap(([pn, place, description]) =>
      Object.entries(MAKERS).map(([brand, letter]) =>
        product(brand, sku, [`${letter}${pn}${ending}`, place, `${description}${remark}`]),
      ),
    );

  const priced = ofAllMakers('CFRU', PARTS).map((part, index) => ({
    ...part,
    priceType: String(31 + (index % 3)),
  }));
  const states: Review[] = ['Y', 'Y', 'YN', 'Y', 'N'];
  const cables = ofAllMakers('CFRU', CABLES).map((cable, index): Product => {
    const review = states[index % states.length];
    return { ...cable, review, verified: review === 'YN' ? undefined : cable.verified };
  });
  return [
    ...ofAllMakers('HM', MACHINES),
    ...priced,
    ...ofAllMakers('HF', MACHINES, '-B', ' 标准配置'),
    ...ofAllMakers('HF', MACHINES, '-E', ' 增强配置'),
    ...ofAllMakers('CFC', PARTS, '-FC', ' 组件'),
    ...ofAllMakers('CVP', LICENCES),
    ...OWN.map((kind) => product(OWN_BRAND, 'CFRU', kind)),
    ...SERVICES.map((kind) => product(OWN_BRAND, 'CVP', kind)),
    ...cables,
  ];
}
