/** The types of a reimbursement line, with their codes. */
export const OUTLAY_TYPES = [
  { value: '1', text: '交通费用' },
  { value: '2', text: '通讯费用' },
  { value: '3', text: '业务招待费用' },
  { value: '4', text: '津贴(误餐费)' },
  { value: '5', text: '体检费用' },
];

/** One line of a daily reimbursement. */
export interface OutlayDetail {
  ad_client_id?: number | null;
  isactive?: string;
  outlay_date?: string;
  /** What the line is charged to: "0" a project, "1" a sales opportunity. */
  type?: string;
  n_locationcode_id?: number | string;
  /** The project's code or the opportunity's number. */
  project_num?: string;
  outlay_type?: number | string;
  outlay_money?: number | string;
  /** Invoices. */
  outlay_qty?: number | string;
  description?: string;
}

/** What an employee may claim a month, in one period. */
export interface ReimbursementLimit {
  vaild_from: string;
  /** Absent: until further notice. */
  vaild_to?: string | null;
  /** Phone costs. */
  quota: number | string;
  /** 0: no quota applies. */
  quota_traffic: number | string;
  traffic_reimbursement_type?: number | string;
}

/** What the user chose to charge a line to. */
export interface LocationcodeSelection {
  type: 'location' | 'funnel';
  id: number | string;
  name: string;
}
