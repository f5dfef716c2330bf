/*
 * Supplies the rows and search fields of the dialogs from which payment forms are filled in. Each
 * list maps records of the company, or the fixed departments, to the same row shape. The search
 * names detail1 and detail2 refer to the first and second text of a row's detail, so reordering a
 * detail array also changes what a search looks at.
 */
import type { Company } from '../company';
import { settledTotal } from '../company/settlements';
import { departments } from '../company/units';
import type { Dialog, DialogRow } from './dialogs';

/**
 * Detail and note may be left out; hide is empty for each row built here.
 */
const row = (id: string, title: string, detail: string[] = [], note = ''): DialogRow => ({
  id,
  title,
  detail,
  hide: [],
  note,
});

/** Whom the company pays: name, bank and account. */
export const payeeRows = ({ payees }: Company) =>
  payees.map(({ id, name, bank, account }) => row(id, name, [bank, account]));

export const projectRows = ({ projects }: Company) =>
  projects.map(({ id, num, customer, name }) => row(id, num, [customer.name, name]));

/** Bonds that sales has paid for its bids. */
export const bondRows = ({ opportunities }: Company) =>
  opportunities.map(({ id, num, name, from, bond }) =>
    row(`5${id}`, `${name}投标保证金`, [num, `${bond.toFixed(2)}元`], from),
  );

/** The lists that payments are filled in from. */
export const MONEY_DIALOGS = {
  projects: {
    searches: [
      { name: '项目号', sql: 'title' },
      { name: '客户名', sql: 'detail1' },
      { name: '项目名称', sql: 'detail2' },
    ],
    rows: projectRows,
  },
  departments: {
    searches: [
      { name: '部门', sql: 'title' },
      { name: '事业部', sql: 'detail1' },
    ],
    // Department ids are numbers, while a row's id must be text.
    rows: () => departments.map(({ id, name, division }) => row(String(id), name, [division])),
  },
  /** One row for each purchase contract of a project. */
  contractPayees: {
    searches: [
      { name: '付款对象', sql: 'title' },
      { name: '采购合同编号', sql: 'detail2' },
      { name: '项目号', sql: 'note' },
    ],
    // The row id is the contract's flow, not the supplier, so a supplier with several contracts
    // appears once for each and the choice stays unambiguous.
    rows: ({ projects }) =>
      projects.flatMap((project) =>
        project.contracts.map(({ flow, num, supplier }) =>
          row(String(flow), supplier.name, [supplier.bank, num, supplier.account], project.num),
        ),
      ),
  },
  settlements: {
    searches: [
      { name: '结算单号', sql: 'title' },
      { name: '供应商', sql: 'detail2' },
    ],
    // The number serves as both id and title. The total is fixed to two decimals as the first
    // detail, which puts the supplier second, where the search expects it.
    rows: ({ settlements }) =>
      settlements.map((one) =>
        row(one.num, one.num, [settledTotal(one).toFixed(2), one.supplier.name], one.date),
      ),
  },
  partsPayees: {
    searches: [{ name: '付款对象', sql: 'title' }],
    // Account comes before bank here, the reverse of payeeRows.
    rows: ({ suppliers }) =>
      suppliers.map(({ id, name, bank, account }) => row(id, name, [account, bank])),
  },
  partsContracts: {
    searches: [
      { name: '合同编号', sql: 'title' },
      { name: '供应商', sql: 'detail1' },
    ],
    // Rows are made per settlement, so two settlements of one contract would give two rows with
    // the same id.
    rows: ({ settlements }) =>
      settlements.map(({ contract, supplier, date }) =>
        row(contract, contract, [supplier.name], date),
      ),
  },
} satisfies Record<string, Dialog>;
