/*
 * Gathers the personnel flows into one group and adds the starting data for joining and leaving.
 */
import type { FlowGroup } from '../../definition';
import { contractRenewal } from './contract-renewal';
import { emailAccount } from './email-account';
import { externalTraining } from './external-training';
import { leave } from './leave';
import { dismissal, resignation, seedDepartures } from './leave-office';
import { onBoarding, seedOnBoarding } from './on-boarding';
import { overtime } from './overtime';
import { positionChange } from './position-change';
import { probation } from './probation';
import { recruitment } from './recruitment';
import { reward } from './reward';
import { trainingPayment } from './training-payment';

/** From the search for a colleague to the last day. */
export const peopleFlows: FlowGroup = {
  flows: [
    leave,
    overtime,
    reward,
    probation,
    positionChange,
    recruitment,
    onBoarding,
    contractRenewal,
    resignation,
    dismissal,
    externalTraining,
    trainingPayment,
    emailAccount,
  ],
  // `seedDepartures` looks up two accounts by name and takes it for granted that they exist, so
  // they have to be in the world by the time it runs.
  seed: (world) => {
    seedOnBoarding(world);
    seedDepartures(world);
  },
};
