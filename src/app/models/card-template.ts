/** How a member of a record is shown. An "input" can be typed where the opener's rights allow it. */
export type ViewType =
  'text' | 'date' | 'datetime' | 'money' | 'input' | 'text_link' | 'money_link';

/** A value for another page: fixed, or a member of the record. */
export interface LinkValue {
  name: string;
  value_column?: string;
  /** Wins when it is not empty. */
  value_text?: string;
}

/** The page that a button of a record opens. */
export interface TemplateLink {
  /** `ContractCommonPage` when left out. */
  pageName?: string;
  labelDefList?: CardTemplate;
  /** Where the opened page asks, and what it adds to its query. */
  URL?: string;
  param?: LinkValue[];
  /** Further inputs. A fixed text may be an address, to which `addParam` adds query values. */
  pageParams?: (LinkValue & { addParam?: { name: string; value_column: string }[] })[];
}

export interface TemplateColumn {
  label: string;
  /** A member of the record; empty for a button without a value. */
  column: string;
  type: ViewType;
  link?: TemplateLink;
}

/** A sum over all records. */
export interface TemplateSum {
  label: string;
  column: string;
}

/** How a list of records is laid out: one card each. */
export interface CardTemplate {
  title: string;
  header_label?: string;
  header_value?: string;
  header_type?: ViewType;
  /** The member that tells the records apart: with it, single values can be marked as changed. */
  pk_id?: string;
  /** False for a server list that comes whole. */
  isPaging?: boolean;
  /** How a list is searched: the field's placeholder, and the query's name for its text. */
  search_title?: string;
  search_column?: string;
  params?: LinkValue[];
  columnList?: TemplateColumn[];
  footer_total?: TemplateSum[];
}
