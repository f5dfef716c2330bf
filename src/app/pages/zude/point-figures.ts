import { same } from '../../models/codes';
import { PointFigures } from '../../models/service/summary';
import type { LabelledFigure } from './figure-rows';

const LABELS: [label: string, member: keyof PointFigures][] = [
  ['总积分', 'point_count'],
  ['MA积分', 'point_ma'],
  ['PS积分', 'point_ps'],
  ['MS积分', 'point_ms'],
  ['1.5线积分', 'point_l15'],
  ['其他积分', 'point_other'],
];

/** The points of an area or a project by line of business. Those in `unlessNone` are left out when there are none. */
export const pointFigures = (row: PointFigures, unlessNone: (keyof PointFigures)[] = []) =>
  LABELS.filter(([, member]) => !unlessNone.includes(member) || !same(row[member], 0)).map(
    ([label, member]): LabelledFigure => [label, row[member]],
  );
