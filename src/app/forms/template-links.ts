import { LinkValue, TemplateColumn } from '../models/card-template';
import { pageNamed } from '../navigation/page-registry';
import { PageStack } from '../navigation/page-stack';
import { Flags } from './template-card';

type Row = Record<string, unknown>;

/** Opens the page behind a button of a record, with what its template hands over. */
export function showLinkPage(
  stack: Pick<PageStack, 'push'>,
  { link = {} }: TemplateColumn,
  row: Row,
  rights: { isView?: Flags; isEdit?: Flags } = {},
) {
  const { pageName, labelDefList = '', URL = '', param = [], pageParams = [] } = link;
  const query = new URLSearchParams({ t: String(Math.random()) });
  for (const entry of param) query.append(entry.name, text(valueOf(entry, row)));
  const inputs = pageParams.map(({ addParam = [], ...entry }) => [
    entry.name,
    addParam.reduce(
      (address, added) => withQuery(address, added.name, row[added.value_column]),
      valueOf(entry, row),
    ),
  ]);
  return stack.push(pageNamed(pageName || 'ContractCommonPage'), {
    isView: {},
    isEdit: {},
    ...rights,
    URL,
    labelDefList,
    param: String(query),
    ...Object.fromEntries(inputs),
  });
}

/** Between pages a query is a text, whose values are encoded; the server's client encodes them itself. */
export const queryOf = (param: string): Record<string, string> =>
  Object.fromEntries(new URLSearchParams(param));

const valueOf = ({ value_text, value_column = '' }: LinkValue, row: Row) =>
  value_text || row[value_column];

const text = (value: unknown) => String(value ?? '');

const withQuery = (address: unknown, name: string, value: unknown) =>
  `${address}${text(address).includes('?', 1) ? '&' : '?'}${name}=${encodeURIComponent(text(value))}`;
