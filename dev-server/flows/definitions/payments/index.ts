import type { FlowGroup } from '../../definition';
import { clubActivity } from './club-activity';
import { divisionPayment } from './division-payment';
import { outsourcedPayment } from './outsourced-payment';
import { partsPayment } from './parts-payment';
import { reimbursement } from './reimbursement';
import { travelApplication } from './travel-application';

/** What costs money: travel, expenses, payments. */
export const paymentFlows: FlowGroup = {
  flows: [
    travelApplication,
    clubActivity,
    reimbursement,
    divisionPayment,
    outsourcedPayment,
    partsPayment,
  ],
};
