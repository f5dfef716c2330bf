import { Code, same } from '../../models/codes';

interface Papers {
  tab: Code;
  area: Code;
  /** Of the area. */
  name?: string;
  year: string;
}

/** Which service reports a page is about. */
export const papersTitle = ({ tab, area, name, year }: Papers) =>
  `服务单(${year}年度)${same(tab, 1) ? '(事件单)' : '(巡检)'}${same(area, 'all') ? '' : `(${name ?? ''})`}`;
