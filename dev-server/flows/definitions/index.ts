import type { FlowDefinition } from '../definition';
import { clubActivity } from './club-activity';
import { divisionPayment } from './division-payment';
import { emailAccount } from './email-account';
import { externalTraining } from './external-training';
import { leave } from './leave';
import { dismissal, resignation } from './leave-office';
import { outsourcedPayment } from './outsourced-payment';
import { overtime } from './overtime';
import { partsPayment } from './parts-payment';
import { positionChange } from './position-change';
import { probation } from './probation';
import { recruitment } from './recruitment';
import { reimbursement } from './reimbursement';
import { reward } from './reward';
import { travelApplication } from './travel-application';

/** Every flow that the company runs, in the order of the new-flow menu. */
export const DEFINITIONS: FlowDefinition[] = [
  leave,
  overtime,
  reward,
  probation,
  positionChange,
  recruitment,
  resignation,
  dismissal,
  externalTraining,
  travelApplication,
  clubActivity,
  emailAccount,
  reimbursement,
  divisionPayment,
  outsourcedPayment,
  partsPayment,
];
