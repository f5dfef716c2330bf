import { same } from '../../models/codes';
import { PointFigures } from '../../models/service/summary';
import type { LabelledFigure } from './figure-rows';

const LABELS: Record<keyof PointFigures, string> = {
  point_count: '总积分',
  point_ma: 'MA积分',
  point_ps: 'PS积分',
  point_ms: 'MS积分',
  point_l15: '1.5线积分',
  point_other: '其他积分',
};

/**
 * The points of an area or a project by line of business. Those in `unlessNone` are left out when there are none;
 * some pages name single ones otherwise.
 */
export const pointFigures = (
  row: PointFigures,
  unlessNone: (keyof PointFigures)[] = [],
  named: Partial<typeof LABELS> = {},
) =>
  (Object.keys(LABELS) as (keyof PointFigures)[])
    .filter((member) => !unlessNone.includes(member) || !same(row[member], 0))
    .map((member): LabelledFigure => [named[member] ?? LABELS[member], row[member]]);
