export interface PayOption {
  value: number | string;
  name: string;
}

/** One project line of a division's payment. */
export interface DeptPayDetail {
  /** The server's own spelling. */
  ad_clint_id?: number | null;
  isactive?: string;
  billdate?: string;
  project_id?: number | string;
  project_num?: string;
  project_name?: string;
  paytype?: number | string;
  pay?: number | string;
  /** Invoices. */
  payinvoice?: number | string;
  remark?: string;
}
