import { Code, same } from '../../models/codes';

/** A name behind a title; the server may have none. */
export const inBrackets = (name: unknown) => `(${name ?? ''})`;

/** Which area a report is about. */
export const areaText = (id: Code, name?: string) => (same(id, 'all') ? '' : inBrackets(name));

/** Which months it covers. */
export const periodText = (start: string, end: string) => (start ? `(${start}~${end})` : '');

interface Papers {
  tab: Code;
  area: Code;
  /** Of the area. */
  name?: string;
  year: string;
}

/** Which service reports a page is about. */
export const papersTitle = ({ tab, area, name, year }: Papers) =>
  `服务单(${year}年度)${same(tab, 1) ? '(事件单)' : '(巡检)'}${areaText(area, name)}`;
