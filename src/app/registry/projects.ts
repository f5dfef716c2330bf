import { Pages } from '../navigation/page-registry';

/** The pages of project approval and the views that contract forms open. */
export const PROJECTS = {
  projectPage: async () =>
    (await import('../pages/workflows-non-custom/project/project')).projectPage,
  projectchangePage: async () =>
    (await import('../pages/workflows-non-custom/projectchange/projectchange')).projectchangePage,
  projectcancelPage: async () =>
    (await import('../pages/workflows-non-custom/projectcancel/projectcancel')).projectcancelPage,
  tpprojectPage: async () =>
    (await import('../pages/workflows-non-custom/tpproject/tpproject')).tpprojectPage,
  ContractCommonPage: async () =>
    (await import('../pages/workflows/contract-common/contract-common')).ContractCommonPage,
  ProjectBudgetPage: async () =>
    (await import('../pages/workflows/figures/project-budget')).ProjectBudgetPage,
  ProjectReceivePage: async () =>
    (await import('../pages/workflows/figures/project-receive')).ProjectReceivePage,
  ProjectPayPage: async () =>
    (await import('../pages/workflows/figures/project-pay')).ProjectPayPage,
  ContractInfoPage: async () =>
    (await import('../pages/workflows/figures/contract-info')).ContractInfoPage,
  SettleDetailPage: async () =>
    (await import('../pages/workflows/figures/settle-detail')).SettleDetailPage,
  DocumentDetailPage: async () =>
    (await import('../pages/workflows/figures/document-detail')).DocumentDetailPage,
  ContractLocationcodePage: async () =>
    (await import('../pages/workflows/contract-locationcode/contract-locationcode'))
      .ContractLocationcodePage,
  ContractProjectPage: async () =>
    (await import('../pages/workflows/contract-project/contract-project')).ContractProjectPage,
  ContractPaymentPage: async () =>
    (await import('../pages/workflows/contract-payment/contract-payment')).ContractPaymentPage,
  contractPaymentDetailPage: async () =>
    (await import('../pages/workflows/contract-payment/contract-payment-detail'))
      .contractPaymentDetailPage,
  ContractCostPage: async () =>
    (await import('../pages/workflows/contract-payment/contract-cost')).ContractCostPage,
  projectCommonListPage: async () =>
    (await import('../pages/workflows/project-common-list/project-common-list'))
      .projectCommonListPage,
  projectCostdeptPage: async () =>
    (await import('../pages/workflows/project-costdept/project-costdept')).projectCostdeptPage,
  projectCostdeptdetailPage: async () =>
    (await import('../pages/workflows/project-costdept/project-costdeptdetail'))
      .projectCostdeptdetailPage,
  projectSalePage: async () =>
    (await import('../pages/workflows/project-sale/project-sale')).projectSalePage,
  projectSaledetailPage: async () =>
    (await import('../pages/workflows/project-sale/project-saledetail')).projectSaledetailPage,
  customerSelectPage: async () =>
    (await import('../pages/workflows/customer-select/customer-select')).customerSelectPage,
  commonSelectPage: async () =>
    (await import('../pages/workflows/common-select/common-select')).commonSelectPage,
  projectAttachmentPage: async () =>
    (await import('../pages/workflows/project-attachment/project-attachment'))
      .projectAttachmentPage,
  RequestedbySelectorPage: async () =>
    (await import('../pages/workflows/requestedby-selector/requestedby-selector'))
      .RequestedbySelectorPage,
} satisfies Pages;
