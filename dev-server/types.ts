import type { Context, Hono } from 'hono';

/** A business record, its members named as the app names them. */
export type Fields = Record<string, unknown>;

/** An employee as the ERP knows them. */
export interface Person {
  h_people_id: number;
  name: string;
  positionname: string;
  division_name: string;
  companyname: string;
  mobilephone: string;
  email: string;
  /** The bound WeChat account, empty when none is. */
  wexin: string;
  /** The account in the host app Divoriv. */
  divoriv: string;
  /** The avatar's file name on the server; absent when there is none. */
  filename?: string;
  /** These are put down for whoever joins; those of others follow from their id. */
  employeeno?: string;
  department_id?: number;
  joindate?: string;
}

export interface Organisation {
  ad_org_id: number;
  name: string;
}

/** What somebody signs in with, on every one of the servers. */
export interface Account {
  username: string;
  /** Empty until the employee registers. */
  password: string;
  organisations: Organisation[];
  /** Ids of the devices that sign in without an SMS code. */
  devices: string[];
  /** Seed of the dynamic password. */
  seed: string;
  receive: 0 | 1;
  show: 0 | 1;
  /** Names of the granted home menus. */
  menus: string[];
  /** On the ticket server: 10 lets them open events themselves, 1 shows them the figures of areas, 11 both. */
  ticketRights: 0 | 1 | 10 | 11;
  /** The areas whose figures they see; all of them when there is no list. */
  visibleAreas?: string[];
  /** The service area that they work in; the first one unless told otherwise. */
  area?: string;
  /** The line in which they support others: "1线" or "1.5线". */
  supportLine?: string;
  /** The line of business that they are trained for; none for those who help everywhere. */
  business?: 'MA' | 'MS' | 'PS';
  person: Person;
  unionid: string;
  unid: string;
  /** False for a host user who has no ERP account. */
  erp: boolean;
  blocked: boolean;
  /** Signs in without getting a refresh token. */
  withoutRefreshToken?: boolean;
}

/** Every request below a server's base runs with its signed-in account. */
export interface ServerEnv {
  Variables: { account: Account };
}

export type ServerApp = Hono<ServerEnv>;
export type ServerContext = Context<ServerEnv>;
