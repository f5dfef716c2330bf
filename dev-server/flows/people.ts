import type { Account, Person } from '../types';
import type { FlowNode } from './definition';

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
};

export type Division = keyof typeof DEPARTMENTS;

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
      division_id: 200 + index,
      division,
      name,
    })),
);

const ELSEWHERE = { id: 2900, division_id: 290, name: '' };

export function departmentOf({ division_name, h_people_id }: Person): Department {
  const own = departments.filter(({ division }) => division === division_name);
  return own[h_people_id % own.length] ?? { ...ELSEWHERE, division: division_name };
}

export const isSubsidiary = ({ companyname }: Person): boolean => companyname.endsWith('分公司');

export const companyId = (person: Person): number => (isSubsidiary(person) ? 1000001 : 1000000);

/** First working day: between five and fourteen years back, the same for a person at every start. */
export function joined({ h_people_id }: Person): string {
  const year = new Date().getFullYear() - 5 - (h_people_id % 10);
  const month = 1 + ((h_people_id * 7) % 12);
  return `${year}-${String(month).padStart(2, '0')}-15`;
}

export const employeeNumber = ({ h_people_id }: Person): string => `ZY${h_people_id}`;

/** Who works here and who decides on whose flows. Accounts may join at any time. */
export class People {
  private readonly approvers = new Map<number, number>();

  constructor(private readonly accounts: Account[]) {}

  get all(): Person[] {
    return this.accounts.filter(({ erp }) => erp).map(({ person }) => person);
  }

  find(id?: number): Person | undefined {
    return this.accounts.find(({ person }) => person.h_people_id === id)?.person;
  }

  /** From now on one person decides at every node of another's flows. */
  reportTo(applicant: Person, approver: Person): void {
    this.approvers.set(applicant.h_people_id, approver.h_people_id);
  }

  /** Nobody approves their own flow: the general manager steps in, or else the head of finance. */
  holder(holder: FlowNode['holder'], applicant: Person, manager?: Person): Person | undefined {
    if (holder === 'applicant') return applicant;
    return (
      this.find(this.approvers.get(applicant.h_people_id)) ??
      (holder === 'manager' && manager !== applicant ? manager : undefined) ??
      this.head(holder === 'manager' ? applicant.division_name : holder, applicant) ??
      this.head('总经办', applicant) ??
      this.head('财务部', applicant)
    );
  }

  private head(division: string, applicant: Person): Person | undefined {
    const heads = this.all.filter(
      (person) =>
        person.division_name === division &&
        person !== applicant &&
        /经理|主管|总监/.test(person.positionname),
    );
    return heads.find(({ positionname }) => positionname === '部门经理') ?? heads[0];
  }
}
