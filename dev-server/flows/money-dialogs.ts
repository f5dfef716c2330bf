import type { Dialog, DialogRow } from './dialogs';
import { OPPORTUNITIES } from './opportunities';
import { departments } from './people';
import { PROJECTS } from './projects';
import { SETTLEMENTS, settledTotal } from './settlements';
import { SUPPLIERS } from './suppliers';

const row = (id: string, title: string, detail: string[] = [], note = ''): DialogRow => ({
  id,
  title,
  detail,
  hide: [],
  note,
});

/** Whom the company pays: name, bank and account. */
export const PAYEES = SUPPLIERS.map(({ id, name, bank, account }) =>
  row(id, name, [bank, account]),
);

export const PROJECT_ROWS = PROJECTS.map(({ id, num, customer, name }) =>
  row(id, num, [customer, name]),
);

/** Bonds that sales has paid for its bids. */
export const BID_BONDS = OPPORTUNITIES.map(({ id, funnel_no, name, from, bond }) =>
  row(`5${id}`, `${name}投标保证金`, [funnel_no, `${bond}元`], from),
);

/** The lists that payments are filled in from. */
export const MONEY_DIALOGS = {
  projects: {
    searches: [
      { name: '项目号', sql: 'title' },
      { name: '客户名', sql: 'detail1' },
      { name: '项目名称', sql: 'detail2' },
    ],
    rows: () => PROJECT_ROWS,
  },
  departments: {
    searches: [
      { name: '部门', sql: 'title' },
      { name: '事业部', sql: 'detail1' },
    ],
    rows: () => departments.map(({ id, name, division }) => row(String(id), name, [division])),
  },
  /** One row for each purchase contract of a project. */
  contractPayees: {
    searches: [
      { name: '付款对象', sql: 'title' },
      { name: '采购合同编号', sql: 'detail2' },
      { name: '项目号', sql: 'note' },
    ],
    rows: () =>
      PROJECTS.flatMap(({ contracts }) =>
        contracts.map(({ w_flow_instance_id, n_contract_num, num, supplier }) =>
          row(
            String(w_flow_instance_id),
            supplier.name,
            [supplier.bank, n_contract_num, supplier.account],
            num,
          ),
        ),
      ),
  },
  settlements: {
    searches: [
      { name: '结算单号', sql: 'title' },
      { name: '供应商', sql: 'detail2' },
    ],
    rows: () =>
      SETTLEMENTS.map((one) =>
        row(one.num, one.num, [settledTotal(one).toFixed(2), one.supplier.name], one.date),
      ),
  },
  partsPayees: {
    searches: [{ name: '付款对象', sql: 'title' }],
    rows: () => SUPPLIERS.map(({ id, name, bank, account }) => row(id, name, [account, bank])),
  },
  partsContracts: {
    searches: [
      { name: '合同编号', sql: 'title' },
      { name: '供应商', sql: 'detail1' },
    ],
    rows: () =>
      SETTLEMENTS.map(({ contract, supplier, date }) =>
        row(contract, contract, [supplier.name], date),
      ),
  },
} satisfies Record<string, Dialog>;
