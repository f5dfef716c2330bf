/*
 * Puts purchase contracts into the flow store as already ended, without moving them through their
 * nodes. Project contracts and settlements are first brought into one shape, `Former`, and
 * `seedFormerContracts` then wraps each in a flow with an applicant and two entries.
 * `seedFirstPurchases` writes to the projects themselves, so its contracts become flows only if it
 * ran earlier.
 */
import { COST_TYPES } from '../../../company/projects';
import { settledTotal } from '../../../company/settlements';
import { cents } from '../../../money';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import { APPROVE, END, type Fields } from '../../definition';
import type { FlowInstance } from '../../flow';
import { purchaseContract, USUAL } from './purchase-contract';

interface Former {
  /**
   * Becomes both the id and the key in `flows.instances`, so it must differ between all contracts
   * of both sources.
   */
  flow: number;
  /** When it was signed. */
  date: string;
  /**
   * Laid over the members that all former contracts share, so a value given here wins.
   */
  form: Fields;
}

/**
 * A project without contracts adds nothing. A cost type or customer without a match leaves its
 * member undefined.
 */
function projectContracts({ company }: World): Former[] {
  return company.projects.flatMap(({ num: project_num, name: p_name, customer, contracts }) =>
    contracts.map(({ flow, num, name, date, costType, money, note, supplier }) => ({
      flow,
      date,
      form: {
        customer_code: `GYS${supplier.id}`,
        customer_name: supplier.name,
        n_contract_name: name,
        n_contract_num: num,
        budget_type: COST_TYPES.find(({ text }) => text === costType)?.value,
        projectcontext: note,
        final_customer_address: company.customers.find(({ id }) => id === customer.id)?.address,
        contract_money: cents(money),
        lcIds: project_num,
        wFormContractinfoDocList: [
          {
            cno: num,
            net_no: name,
            project_num,
            sign_last_time: date,
            call_id: 1,
            price: cents(money),
            doc_price: cents(money),
            c_name: customer.name,
            p_name,
          },
        ],
      },
    })),
  );
}

/** What suppliers of spare parts have settled was bought under these. */
const partsContracts = ({ company }: World): Former[] =>
  company.settlements.map((settlement, index) => {
    const { contract, supplier, date } = settlement;
    // Ids count up from 390000 by position, so the third settlement gets 390002. `is_bjcg` below
    // is what later makes purchasing the applicant.
    return {
      flow: 390000 + index,
      date,
      form: {
        customer_code: `GYS${supplier.id}`,
        customer_name: supplier.name,
        n_contract_name: `${supplier.name}备件采购合同`,
        n_contract_num: contract,
        promise_instruction: '备件采购',
        budget_type: COST_TYPES[0].value,
        projectcontext: '补充备件库的常用备件',
        contract_money: cents(settledTotal(settlement)),
        is_bjcg: 'Y',
        budget_year: date.slice(0, 4),
      },
    };
  });

/** A young project has bought a little, too: its reviews show from whom. */
export function seedFirstPurchases({ content }: FlowInstance, { company }: World): void {
  const project = company.project(content.form['n_contractinfo_code']);
  const older = company.projects.find(({ contracts }) => contracts.length);
  // Once a project has contracts it is left alone, so a second call changes nothing.
  if (!project || !older || project.contracts.length) return;
  // Each project has ten ids to itself: Z1002 gives 1002 % 1000 = 2 and starts at 380020. The
  // highest start is 389990, so these stay below the 390000 of the settlements. Two projects whose
  // numbers end in the same three digits would share ids.
  const first = 380000 + (Number(project.num.slice(1)) % 1000) * 10;
  // Up to three contracts are copied with their supplier, money and cost type, while id, number,
  // date and note become the project's own. For Z1002 the numbers run from CG100201 to CG100203.
  project.contracts = older.contracts.slice(0, 3).map((contract, index) => ({
    ...contract,
    flow: first + index,
    num: `CG${project.num.slice(1)}0${index + 1}`,
    date: project.from,
    note: project.name,
  }));
}

/** The contracts from the time before flows: whoever finds one in a list can open it. */
export function seedFormerContracts(world: World): void {
  const { company, flows, nextId } = world;
  const [purchasing] = company.people.of('采购部');
  const buyers = [purchasing, ...company.people.of('项目部')];
  const [manager] = company.people.of('总经办');
  // A step is accepted and reviewed at the same moment, so these flows show no waiting time.
  const entry = (node: string, receiver: Person, time: string, operation: string) => ({
    id: nextId(),
    node,
    receiver,
    cause: APPROVE,
    accepted: time,
    reviewed: time,
    operation,
    opinion: '',
  });
  for (const { flow, date, form } of [...projectContracts(world), ...partsContracts(world)]) {
    const { contract_money, is_bjcg, lcIds } = form;
    // Purchasing buys spare parts, and takes turns with those who run the projects.
    const turn = company.projects.findIndex(({ num }) => num === lcIds) % buyers.length;
    // Settlements have no `lcIds`, so no project is found and the turn is negative; testing
    // `is_bjcg` first keeps it from being used as an index. With four buyers, the sixth project
    // goes to 5 % 4 = 1, the second buyer.
    const applicant = is_bjcg ? purchasing : buyers[turn];
    // A flow already stored under this id would be replaced.
    flows.instances.set(flow, {
      id: flow,
      pid: nextId(),
      definition: purchaseContract,
      applicant,
      content: {
        header: {},
        lines: [],
        form: {
          ...USUAL,
          business_division_name: applicant.division_name,
          contract_subscriber: '0',
          contract_budget: contract_money,
          contract_clean_money: '1',
          sign_time: date,
          start_date: date,
          sign_last_time: date,
          receive_type: '1',
          isOne: 1,
          wFormContractinfoDocListSum: contract_money,
          ...form,
        },
      },
      entries: [
        entry('申请人', applicant, `${date} 09:30:00`, '提交'),
        entry('总经理审批', manager, `${date} 14:10:00`, '批准'),
      ],
      ended: END,
    });
  }
}
