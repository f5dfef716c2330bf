import type { Avatar } from './avatars';
import { Company } from './company';
import { FlowEngine } from './flows';
import { LogisticsWorld } from './logistics';
import { ProductsWorld } from './products';
import { employee, seedAccounts, seedEngineers, type Employee } from './seed-accounts';
import { ServiceWorld } from './service';
import { SignOn } from './sign-on';
import { Sms } from './sms';
import { StockWorld } from './stock';
import { Tokens } from './tokens';
import { Traffic } from './traffic';
import type { Account } from './types';
import { WeChat } from './wechat';

/**
 * Everything that the servers know. It starts the same every time and lives in memory. Each part
 * finds those above it ready, and all of them once the first request comes.
 */
export class World {
  /** Begins where no number of a document, which holds its date, could contain an id: a search would find both. */
  private lastId = 640000;
  /** One sequence for all ids, so that no id ever fits a record of another kind. */
  readonly nextId = (): number => ++this.lastId;

  readonly accounts = [...seedAccounts(), ...seedEngineers()];
  readonly tokens = new Tokens();
  readonly sms = new Sms();
  readonly signOn = new SignOn();
  readonly weChat = new WeChat();
  readonly avatars = new Map<string, Avatar>();
  readonly traffic = new Traffic();
  readonly company = new Company(this.accounts);
  readonly products = new ProductsWorld(this);
  readonly stock = new StockWorld(this);
  readonly logistics = new LogisticsWorld(this);
  readonly service = new ServiceWorld(this);
  readonly flows = new FlowEngine(this);

  /** People sign in with their user name or their mobile number. */
  readonly accountNamed = (name: string): Account | undefined =>
    this.accounts.find(({ username, person }) => name === username || name === person.mobilephone);

  /** A new employee, in sales unless told otherwise. Who comes back has an id already. */
  hire(options: Partial<Employee>): Account {
    const known = [...this.accounts.map(({ person }) => person), ...this.company.formerEmployees];
    const h_people_id =
      options.h_people_id ?? Math.max(...known.map((person) => person.h_people_id)) + 1;
    const account = employee({
      username: `yuangong${h_people_id}`,
      name: `员工${h_people_id}`,
      division_name: '销售部',
      positionname: '销售专员',
      ...options,
      h_people_id,
    });
    this.accounts.push(account);
    return account;
  }

  /** Ends an employment: nobody signs in as them any more. */
  letGo(account: Account): void {
    this.accounts.splice(this.accounts.indexOf(account), 1);
    this.tokens.endAllOf(account);
    this.signOn.endSessionsOf(account);
  }
}
