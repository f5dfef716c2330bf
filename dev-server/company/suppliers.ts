import type { Customer } from './customers';

/** Whom the company pays, with the account that the money goes to. */
export interface Payee {
  id: string;
  name: string;
  bank: string;
  account: string;
}

const KINDS = ['网络工程有限公司', '机电安装有限公司', '电子科技有限公司', '软件技术有限公司'];
const BANKS = ['工商银行', '建设银行', '招商银行'];
const BRANCHES = ['高新', '城东', '滨江', '中山路'];

/** Whom goods and works are bought from. */
export const seedSuppliers = (): Payee[] =>
  ['上海', '北京', '南京', '杭州', '苏州', '无锡'].flatMap((city, row) =>
    ['启衡', '朗禾', '正铭', '云岑'].map((name, column) =>
      payee(
        7001 + row * 4 + column,
        `${city}${name}${KINDS[(row + column) % KINDS.length]}`,
        city,
        column,
      ),
    ),
  );

/** Who gets money for everything else. */
export const seedOtherPayees = (): Payee[] =>
  [
    '上海张江物业管理有限公司',
    '上海锦悦酒店管理有限公司',
    '华信教育培训中心',
    '中科项目管理学院',
    '上海恒通汽车租赁有限公司',
    '上海众和体育场馆有限公司',
    '上海行知旅行社有限公司',
    '上海明律律师事务所',
    '上海信正会计师事务所',
    '上海优印图文有限公司',
  ].map((name, index) => payee(7101 + index, name, '上海', index % BRANCHES.length));

/** Whoever wants security for a bid is paid, too. */
export const seedCustomerAccounts = (customers: Customer[]): Payee[] =>
  customers.map(({ id, name, city }, index) =>
    payee(Number(id), name, city.name, index % BRANCHES.length),
  );

function payee(id: number, name: string, city: string, branch: number): Payee {
  return {
    id: String(id),
    name,
    bank: `${BANKS[id % BANKS.length]}${city}${BRANCHES[branch]}支行`,
    account: `62${id}${String(id * 7919 + 100000000).padStart(12, '0')}`,
  };
}
