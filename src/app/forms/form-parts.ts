import {
  FlowArea,
  FlowButtons,
  FlowChoice,
  FlowDate,
  FlowNote,
  FlowPick,
  FlowRecordNum,
  FlowText,
  FlowToggle,
} from './field-rows';
import { FlowFrame } from './flow-frame';
import { FlowGroup } from './flow-group';

/** What the template of a flow's form page is made of. */
export const FORM_PARTS = [
  FlowArea,
  FlowButtons,
  FlowChoice,
  FlowDate,
  FlowFrame,
  FlowGroup,
  FlowNote,
  FlowPick,
  FlowRecordNum,
  FlowText,
  FlowToggle,
];
