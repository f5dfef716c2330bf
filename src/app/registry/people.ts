import { Pages } from '../navigation/page-registry';

/** The pages of on-boarding, contract renewal and paid training. */
export const PEOPLE = {
  employPage: async () => (await import('../pages/workflows-non-custom/employ/employ')).employPage,
  companySelectPage: async () =>
    (await import('../pages/workflows-non-custom/employ/companySelect')).companySelectPage,
  managerSelectPage: async () =>
    (await import('../pages/workflows-non-custom/employ/managerSelect')).managerSelectPage,
  positionSelectPage: async () =>
    (await import('../pages/workflows-non-custom/employ/positionSelect')).positionSelectPage,
  workAdreeSelectPage: async () =>
    (await import('../pages/workflows-non-custom/employ/workAdreeSelect')).workAdreeSelectPage,
  areaPage: async () => (await import('../pages/workflows-non-custom/employ/area')).areaPage,
  regionSelectPage: async () =>
    (await import('../pages/workflows-non-custom/employ/regionSelect')).regionSelectPage,
  citySelectPage: async () =>
    (await import('../pages/workflows-non-custom/employ/citySelect')).citySelectPage,
  countySelectPage: async () =>
    (await import('../pages/workflows-non-custom/employ/countySelect')).countySelectPage,
  laborContractPage: async () =>
    (await import('../pages/workflows-non-custom/laborcontract/laborContract')).laborContractPage,
  externalTrainPayPage: async () =>
    (await import('../pages/workflows-non-custom/externalTrainPay/externalTrainPay'))
      .externalTrainPayPage,
  externalTrainDetailPage: async () =>
    (await import('../pages/workflows-non-custom/externalTrainPay/externalTrainDetail'))
      .externalTrainDetailPage,
} satisfies Pages;
