import type { FlowGroup } from '../../definition';
import { advance } from './advance';
import { clubActivity } from './club-activity';
import { clubPayment } from './club-payment';
import { divisionPayment } from './division-payment';
import { expenseAnnouncement } from './expense-announcement';
import { outsourcedPayment } from './outsourced-payment';
import { partsPayment } from './parts-payment';
import { raisedFundPayment } from './raised-fund-payment';
import { reimbursement } from './reimbursement';
import { sharedCost } from './shared-cost';
import { salaryPayment } from './salary-payment';
import { seedPayments } from './seed-payments';
import { travelApplication } from './travel-application';
import { travelReimbursement } from './travel-reimbursement';

/** What costs money: travel, expenses, payments. */
export const paymentFlows: FlowGroup = {
  flows: [
    travelApplication,
    clubActivity,
    reimbursement,
    divisionPayment,
    outsourcedPayment,
    partsPayment,
    travelReimbursement,
    sharedCost,
    expenseAnnouncement,
    advance,
    clubPayment,
    salaryPayment,
    raisedFundPayment,
  ],
  seed: seedPayments,
};
