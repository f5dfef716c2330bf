/*
 * Builds the accounts that the server starts with: office staff written out one by one, and
 * service engineers generated from a table of names by area. Both go through `employee`, which
 * fills in defaults and derives contact data from the username and `h_people_id`. These two must
 * therefore be unique across both lists, and the number ranges of the lists are fitted around each
 * other.
 */
import { SETTINGS } from '../src/app/settings';
import { newSeed } from './dynamic-password';
import type { Account, Organisation, Person } from './types';

/** Every browser signs in with this device id. */
export const BROWSER_DEVICE = SETTINGS.browserDeviceId;

/** The password of every seeded account. */
export const SEED_PASSWORD = 'zivar123';

/** The home menus whose tiles the server grants. */
export const HOME_MENUS = ['产品管理', 'MA分类价格管理', '库存查询', '出库调度'];

/**
 * The organisation of every employee who names none.
 */
export const HEAD_OFFICE: Organisation = { ad_org_id: 1000000, name: '紫云瓦科技（上海）有限公司' };
/**
 * Listed after the head office where it is used, because the first organisation gives the person's
 * company name.
 */
export const BEIJING_BRANCH: Organisation = {
  ad_org_id: 1000001,
  name: '紫云瓦科技（上海）有限公司北京分公司',
};

/**
 * The four members of the person and the username are required. Any other account member may be
 * given to replace its default, but `person` itself may not, since `employee` puts it together.
 */
export type Employee = Pick<Person, 'h_people_id' | 'name' | 'division_name' | 'positionname'> &
  Partial<Omit<Account, 'person'>> & { username: string };

/** Adds what every employee has to what tells this one apart. */
export function employee({
  h_people_id,
  name,
  division_name,
  positionname,
  ...own
}: Employee): Account {
  // `username` stays in `own` as well, so the spread below still carries it into the account.
  // Defaults stand before that spread and `person` after it: a given member wins over its default,
  // even when it is empty, as with `devices: []`. A given list of organisations needs at least one
  // entry, for its first name becomes the company name. For number 1001 the phone is 13800131001
  // and `divoriv` is 881001. An empty `unionid` also empties `wexin`.
  const { username } = own;
  const organisations = own.organisations ?? [HEAD_OFFICE];
  return {
    password: SEED_PASSWORD,
    organisations,
    devices: [BROWSER_DEVICE],
    seed: newSeed(),
    receive: 1,
    show: 1,
    menus: [],
    ticketRights: 0,
    unionid: `union-${username}`,
    unid: `unid-${username}`,
    erp: true,
    blocked: false,
    ...own,
    person: {
      h_people_id,
      name,
      positionname,
      division_name,
      companyname: organisations[0].name,
      mobilephone: `1380013${h_people_id}`,
      email: `${username}@zivarovu.example`,
      wexin: own.unionid === '' ? '' : `wx_${username}`,
      divoriv: String(880000 + h_people_id),
    },
  };
}

/** The company's people, the same at every start. */
export function seedAccounts(): Account[] {
  // Numbers jump from 1020 to 1036 because `seedEngineers` uses those between. `[...HOME_MENUS]`
  // gives each account its own list, so changing one account's menus leaves the constant and the
  // others alone. `ticketControl` finds the account that opens events for engineers with rights
  // below 10 by the username `hemei`, so that one has to stay.
  return [
    employee({
      username: 'zhangwei',
      h_people_id: 1001,
      name: '张伟',
      division_name: '销售部',
      positionname: '销售经理',
      organisations: [HEAD_OFFICE, BEIJING_BRANCH],
      menus: [...HOME_MENUS],
    }),
    employee({
      username: 'lina',
      h_people_id: 1002,
      name: '李娜',
      division_name: '销售部',
      positionname: '销售助理',
      devices: [],
      unionid: '',
    }),
    employee({
      username: 'wangqiang',
      h_people_id: 1003,
      name: '王强',
      division_name: '项目部',
      positionname: '项目经理',
    }),
    employee({
      username: 'liuyang',
      h_people_id: 1004,
      name: '刘洋',
      division_name: '项目部',
      positionname: '部门经理',
    }),
    employee({
      username: 'chenjing',
      h_people_id: 1005,
      name: '陈静',
      division_name: '财务部',
      positionname: '财务经理',
    }),
    employee({
      username: 'zhaomin',
      h_people_id: 1006,
      name: '赵敏',
      division_name: '人力资源部',
      positionname: '人力资源经理',
    }),
    employee({
      username: 'sunhao',
      h_people_id: 1007,
      name: '孙浩',
      division_name: '信息部',
      positionname: '信息主管',
      menus: ['库存查询'],
    }),
    employee({
      username: 'zhoujie',
      h_people_id: 1008,
      name: '周杰',
      division_name: '物流部',
      positionname: '物流主管',
      menus: ['库存查询', '出库调度', '出库发货'],
    }),
    employee({
      username: 'wuting',
      h_people_id: 1009,
      name: '吴婷',
      division_name: '产品部',
      positionname: '产品经理',
      menus: ['产品管理', '产品关系管理', 'MA分类价格管理', '库存查询'],
    }),
    employee({
      username: 'zhenglei',
      h_people_id: 1010,
      name: '郑磊',
      division_name: '技术服务部',
      positionname: '服务工程师',
      ticketRights: 10,
      supportLine: '1线',
      business: 'MA',
    }),
    employee({
      username: 'fenggang',
      h_people_id: 1011,
      name: '冯刚',
      division_name: '技术服务部',
      positionname: '高级服务工程师',
      ticketRights: 11,
      supportLine: '1.5线',
    }),
    employee({
      username: 'linfeng',
      h_people_id: 1012,
      name: '林峰',
      division_name: '总经办',
      positionname: '总经理',
      menus: [...HOME_MENUS],
      ticketRights: 1,
    }),
    employee({
      username: 'hemei',
      h_people_id: 1013,
      name: '何梅',
      division_name: '技术服务部',
      positionname: '部门经理',
      ticketRights: 1,
      visibleAreas: ['11'],
    }),
    employee({
      username: 'xuwenjing',
      h_people_id: 1016,
      name: '许文静',
      division_name: '商务部',
      positionname: '商务经理',
    }),
    employee({
      username: 'tangning',
      h_people_id: 1017,
      name: '唐宁',
      division_name: '商务部',
      positionname: '商务专员',
    }),
    employee({
      username: 'shentao',
      h_people_id: 1018,
      name: '沈涛',
      division_name: '采购部',
      positionname: '采购经理',
    }),
    employee({
      username: 'luobin',
      h_people_id: 1019,
      name: '罗斌',
      division_name: '技术服务部',
      positionname: '服务工程师',
    }),
    employee({
      username: 'xieyu',
      h_people_id: 1020,
      name: '谢宇',
      division_name: '技术服务部',
      positionname: '备件工程师',
    }),
    employee({
      username: 'fangmin',
      h_people_id: 1036,
      name: '方敏',
      division_name: '物流部',
      positionname: '仓库管理员',
      menus: ['库存查询', '出库调度'],
    }),
    employee({
      username: 'liangyan',
      h_people_id: 1037,
      name: '梁燕',
      division_name: '人力资源部',
      positionname: '人事专员',
    }),
    employee({
      username: 'songjia',
      h_people_id: 1038,
      name: '宋佳',
      division_name: '财务部',
      positionname: '出纳',
    }),
    // Joined yesterday: known to the ERP, but not registered in the app.
    employee({
      username: 'guoxin',
      h_people_id: 1015,
      name: '郭欣',
      division_name: '采购部',
      positionname: '采购专员',
      password: '',
      devices: [],
    }),
    // Signs in to the host apps only: the ERP knows no such user.
    employee({
      username: 'gaoyuan',
      h_people_id: 1014,
      name: '高原',
      division_name: '合作伙伴',
      positionname: '渠道顾问',
      erp: false,
      unionid: '',
    }),
  ];
}

/**
 * The keys are the ids of the service areas. The order of names matters: the last in each list
 * becomes the senior one, and the running position over all lists sets username and number. The 14
 * names take 1021 to 1034; one more would get 1035, which `externalSupport` already has.
 */
const ENGINEERS: Record<string, string[]> = {
  '11': ['唐磊', '韩雪'],
  '12': ['蒋涛', '沈洁', '彭勇'],
  '13': ['曹阳', '许丹', '吕鹏'],
  '14': ['董凯', '袁丽', '潘伟'],
  '15': ['余强', '叶青', '杜斌'],
};

/** Whom engineers ask when nobody in the company knows on. */
const externalSupport = () =>
  employee({
    username: 'waibuzhichi',
    h_people_id: 1035,
    name: SETTINGS.externalSupport.name,
    division_name: '合作伙伴',
    positionname: '支持工程师',
    erp: false,
    unionid: '',
  });

/** Who keeps the customers' devices running, area by area. The last one of each supports the others. */
export const seedEngineers = (): Account[] => [
  ...Object.entries(ENGINEERS)
    .flatMap(([area, names]) => names.map((name, index) => ({ area, name, index, names })))
    .map(({ area, name, index, names }, position) => {
      // `index` counts within the area, while `position` runs on over all areas. Area 11 has two
      // names, so the first is a first-line engineer and the second supports. Supporters get no
      // `business`, as spreading false adds nothing. The others take turns: position 0 in area 11
      // gives 11 % 3 = 2, so PS; position 3 in area 12 gives 15 % 3 = 0, so MA.
      const supports = index === names.length - 1;
      return employee({
        username: `gongcheng${position + 1}`,
        h_people_id: 1021 + position,
        name,
        division_name: '技术服务部',
        positionname: supports ? '高级服务工程师' : '服务工程师',
        area,
        supportLine: supports ? '1.5线' : '1线',
        ...(!supports && {
          business: (['MA', 'MS', 'PS'] as const)[(position + Number(area)) % 3],
        }),
      });
    }),
  externalSupport(),
];
