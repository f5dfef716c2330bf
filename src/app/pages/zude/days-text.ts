import { Code, same } from '../../models/codes';

/** For how many days work is arranged, as pages say it. */
export const daysText = (days: Code) => (same(days, 1) ? '当天' : `${days}天内`);
