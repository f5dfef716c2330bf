export interface PayOption {
  value: number | string;
  name: string;
}

/** One project line of a division's payment. */
export interface DeptPayDetail {
  billdate?: string;
  project_id?: number | string;
  project_num?: string;
  project_name?: string;
  paytype?: number | string;
  pay?: number | string;
  /** Invoices. */
  payinvoice?: number | string;
  remark?: string;
  [member: string]: unknown;
}
