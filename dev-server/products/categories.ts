import type { ProductCategory } from '../../src/app/models/products/product';

const BRANDS = ['瀚云', '恒达', '星锐', 'MORVEL'];

const SUBCATEGORIES = {
  网络设备: '交换机 路由器',
  服务器: '机架服务器',
  存储设备: '磁盘阵列',
  电源: '电源模块',
  存储介质: '硬盘 固态硬盘',
  计算部件: '内存 处理器 主板 阵列卡',
  网络部件: '光模块 业务板 主控板',
  散热: '风扇',
  线缆: '光纤跳线 网络跳线 电源线',
  软件与服务: '维保服务 软件许可',
};

/** Brands, categories and subcategories. Their ids come now as numbers, now as texts. */
export function seedCategories(): ProductCategory[] {
  const categories = Object.keys(SUBCATEGORIES).map((name, index) => ({
    id: 11 + index,
    name,
    type: '1',
  }));
  const subcategories = Object.values(SUBCATEGORIES).flatMap((names, index) =>
    names.split(' ').map((name) => ({ name, parent_id: String(categories[index].id) })),
  );
  return [
    ...BRANDS.map((name, index) => ({ id: String(1 + index), name, type: '2' })),
    ...categories,
    ...subcategories.map((own, index) => ({ id: 51 + index, type: '3', ...own })),
  ];
}
