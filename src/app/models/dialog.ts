/** One row of a dialog field's list. */
export interface DialogRow {
  id: number | string;
  title: string;
  detail?: string[] | null;
  /** Values that are handed over unseen. */
  hide?: unknown[] | null;
  note?: string;
}

export interface DialogFilter {
  name: string;
  /** The filter's key. */
  sql: string;
  value: string;
}

/** What the dialog picker reads of its opener's record. */
export interface DialogField {
  label: string;
  /** Path of the list below the ERP base. */
  dialogurl?: string;
  dialogSearches?: DialogFilter[] | null;
}
