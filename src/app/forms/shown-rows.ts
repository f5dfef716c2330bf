import { shownDate } from '../models/local-time';
import { moneyText } from '../pipes/money';
import { SHOWN } from './field-row';
import type { RecordRow, RowTraits } from './record-rows';

/** A member as its text; marked as changed by its own name. */
const row =
  (text: (value: unknown) => unknown) =>
  <Fields>(
    label: string,
    member: keyof Fields & string,
    traits: RowTraits<Fields> = {},
  ): RecordRow<Fields> => [label, (record) => text(record[member]), { mark: member, ...traits }];

/** Rows of a `record-rows` table that show an amount or a day: `money('合同金额', 'contract_money')`. */
export const money = row((value) => moneyText(value));
export const day = row((value) => shownDate(value));

/** What a code stands for: a choice that nobody changes here. So one that came as the number 0 is sent as it shows. */
export const code = <Fields>(
  label: string,
  member: keyof Fields & string,
  texts: Record<string, string>,
): RecordRow<Fields> => [
  label,
  member,
  { options: Object.entries(texts).map(([value, text]) => ({ value, text })) },
];

/** A text of several lines, below its caption: `['其他说明', 'note', PARAGRAPH]`. */
export const PARAGRAPH = { kind: 'area', right: () => SHOWN } as const;
