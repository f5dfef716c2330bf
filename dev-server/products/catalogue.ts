/** What can be bought, sold, kept in stock and built into something. */
export interface Product {
  id: string;
  /** The maker's number, by which everybody asks for it. */
  pn: string;
  brand: string;
  category: string;
  subcategory: string;
  description: string;
}

export const BRANDS = ['瀚云', '恒达', '星锐'];

type Kind = [pn: string, subcategory: string, description: string];

const MACHINES: Record<string, Kind[]> = {
  网络设备: [
    ['SW5700', '交换机', '核心交换机 48端口万兆'],
    ['RT3200', '路由器', '边界路由器 双电源'],
  ],
  服务器: [['SR650', '机架服务器', '机架式服务器 2U 双路']],
  存储设备: [['DS5500', '磁盘阵列', '双控磁盘阵列 25盘位 SAS']],
};

const PARTS: Record<string, Kind[]> = {
  电源: [
    ['PSU-750', '电源模块', '热插拔电源模块 750W'],
    ['PSU-1200', '电源模块', '热插拔电源模块 1200W'],
  ],
  存储介质: [
    ['HDD-4T', '硬盘', '企业级硬盘 4TB SAS 7.2K'],
    ['HDD-8T', '硬盘', '企业级硬盘 8TB SAS 7.2K'],
    ['SSD-960', '固态硬盘', '固态硬盘 960GB 读写均衡型'],
  ],
  计算部件: [
    ['MEM-32+ECC', '内存', '内存条 32GB DDR4 ECC'],
    ['CPU-6248', '处理器', '处理器 20核 2.5GHz'],
    ['MB-650', '主板', '服务器主板 双路'],
    ['RAID-8', '阵列卡', '阵列卡 8端口 2GB缓存'],
  ],
  网络部件: [
    ['SFP-10G', '光模块', '万兆多模光模块 850nm'],
    ['LPU-48', '业务板', '接口板 48端口'],
    ['MPU-2', '主控板', '主控板'],
  ],
  散热: [['FAN-48', '风扇', '机箱风扇组件']],
};

const ofAllBrands = (kinds: Record<string, Kind[]>, first: number): Product[] =>
  Object.entries(kinds)
    .flatMap(([category, rows]) => rows.map((kind) => ({ category, kind })))
    .flatMap(({ category, kind: [pn, subcategory, description] }) =>
      BRANDS.map((brand, maker) => ({
        pn: `${'HXD'[maker]}${pn}`,
        brand,
        category,
        subcategory,
        description: `${brand} ${description}`,
      })),
    )
    .map((product, index) => ({ id: String(first + index), ...product }));

export interface Catalogue {
  machines: Product[];
  spareParts: Product[];
}

export const seedCatalogue = (): Catalogue => ({
  machines: ofAllBrands(MACHINES, 2001),
  spareParts: ofAllBrands(PARTS, 2101),
});
