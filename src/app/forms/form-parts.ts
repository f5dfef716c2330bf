import {
  FlowArea,
  FlowButtons,
  FlowDate,
  FlowLink,
  FlowNote,
  FlowPick,
  FlowText,
  FlowToggle,
} from './field-rows';
import { FlowChoice } from './flow-choice';
import { FlowFrame } from './flow-frame';
import { FlowGroup } from './flow-group';
import { FlowMoney } from './flow-money';
import { FlowRecordNum } from './flow-record-num';
import { NumberGroup } from './number-group';
import { RecordRows } from './record-rows';

/** What the template of a flow's form page is made of. */
export const FORM_PARTS = [
  FlowArea,
  FlowButtons,
  FlowChoice,
  FlowDate,
  FlowFrame,
  FlowGroup,
  FlowLink,
  FlowMoney,
  FlowNote,
  FlowPick,
  FlowRecordNum,
  FlowText,
  FlowToggle,
  NumberGroup,
  RecordRows,
];
