/*
 * Numbers the divisions and departments of a fixed table and finds the place of a person in it.
 * Ids come from the order of the table, so inserting an entry anywhere but at the end shifts those
 * after it.
 */
import type { Person } from '../types';

/** The company's divisions with their departments. */
const DEPARTMENTS = {
  总经办: ['总经理办公室'],
  销售部: ['华东销售组', '华北销售组', '华南销售组', '渠道销售组'],
  项目部: ['项目交付一组', '项目交付二组', '项目管理组'],
  产品部: ['产品规划组', '产品运营组'],
  技术服务部: ['现场服务组', '远程支持组', '备件维修组'],
  物流部: ['仓储组', '配送组'],
  财务部: ['会计核算组', '资金组'],
  人力资源部: ['招聘组', '薪酬组', '员工关系组'],
  信息部: ['系统运维组', '应用开发组'],
  商务部: ['合同商务组', '投标支持组'],
  采购部: ['采购执行组', '供应商管理组'],
};

export type Division = keyof typeof DEPARTMENTS;

export const divisions = Object.keys(DEPARTMENTS).map((name, index) => ({ id: 200 + index, name }));

export interface Department {
  id: number;
  division_id: number;
  division: string;
  name: string;
}

export const departments: Department[] = Object.entries(DEPARTMENTS).flatMap(
  ([division, names], index) =>
    names.map((name, position) => ({
      id: 2000 + index * 10 + position,
      division_id: divisions[index].id,
      division,
      name,
    })),
);

const ELSEWHERE = { id: 2900, division_id: 290, name: '' };

export function departmentOf({ division_name, h_people_id, department_id }: Person): Department {
  // The department must belong to the person's division; an id from another one is ignored.
  // Without a match, the person's id picks one: 8006 % 4 = 2 takes the third of four. An unknown
  // division leaves nothing to pick from, and the placeholder steps in.
  const own = departments.filter(({ division }) => division === division_name);
  const named = own.find(({ id }) => id === department_id);
  return named ?? own[h_people_id % own.length] ?? { ...ELSEWHERE, division: division_name };
}

export const isSubsidiary = ({ companyname }: Person): boolean => companyname.endsWith('分公司');

export const companyId = (person: Person): number => (isSubsidiary(person) ? 1000001 : 1000000);
