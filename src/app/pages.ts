import type { Type } from '@angular/core';
import type { Pages } from './navigation/page-registry';
import { NavPage } from './pages/nav/nav';
import { WorkflowListPage } from './pages/workflow-list/workflow-list';
import type { laterPages } from './registry';

/**
 * The pages of the start, the account and the common flows; all others stand in `registry/`. The first two belong
 * to the start; any other page's code comes at its first opening.
 */
export const pages = {
  NavPage,
  WorkflowListPage,
  WorkflowMenuPage: async () =>
    (await import('./pages/workflow-menu/workflow-menu')).WorkflowMenuPage,
  WorkflowCommonPage: async () =>
    (await import('./pages/workflow-common/workflow-common')).WorkflowCommonPage,
  DialogSelectorPage: async () =>
    (await import('./pages/workflows/dialog-selector/dialog-selector')).DialogSelectorPage,
  DispatchSelectPage: async () =>
    (await import('./pages/workflows/dispatch-select/dispatch-select')).DispatchSelectPage,
  PersonSelectPage: async () =>
    (await import('./pages/workflows/person-select/person-select')).PersonSelectPage,
  SubformExtraworkPage: async () =>
    (await import('./pages/workflows/detail/extrawork-request/subform-extrawork'))
      .SubformExtraworkPage,
  PrivacyPage: async () => (await import('./pages/privacy/privacy')).PrivacyPage,
  LoginPage: async () => (await import('./pages/login/login')).LoginPage,
  AboutPage: async () => (await import('./pages/profile/about')).AboutPage,
  ModifyPswPage: async () => (await import('./pages/profile/modifyPsw')).ModifyPswPage,
  MyDetailPage: async () => (await import('./pages/profile/myDetail')).MyDetailPage,
  NotifyPage: async () => (await import('./pages/profile/notify')).NotifyPage,
  ProfilePage: async () => (await import('./pages/profile/profile')).ProfilePage,
  SecurePage: async () => (await import('./pages/profile/secure')).SecurePage,
  SettingsPage: async () => (await import('./pages/profile/settings')).SettingsPage,
  SmsCheckPage: async () => (await import('./pages/profile/smsCheck')).SmsCheckPage,
  UploadImgPage: async () => (await import('./pages/profile/uploadImg')).UploadImgPage,
  FileUploadPage: async () => (await import('./components/file-upload/file-upload')).FileUploadPage,
  WebviewPage: async () => (await import('./pages/webview/webview')).WebviewPage,
  HomePage: async () => (await import('./pages/home/home')).HomePage,
  MyTokenPage: async () => (await import('./pages/my-token/my-token')).MyTokenPage,
  Login2Page: async () => (await import('./pages/login2/login2')).Login2Page,
  RegistPage: async () => (await import('./pages/regist/regist')).RegistPage,
  PassportLoginPage: async () =>
    (await import('./pages/passport-login/passport-login')).PassportLoginPage,
  clubAppPage: async () => (await import('./pages/workflows-non-custom/club/clubApp')).clubAppPage,
  SubformOutlayPage: async () =>
    (await import('./pages/workflows/detail/outlay/subform-outlay')).SubformOutlayPage,
  DepartmentPayDetailPage: async () =>
    (await import('./pages/workflows/detail/department-pay-detail/department-pay-detail'))
      .DepartmentPayDetailPage,
  LocationcodeSelectorPage: async () =>
    (await import('./pages/workflows/locationcode-selector/locationcode-selector'))
      .LocationcodeSelectorPage,
  SubformOutbuyPayPage: async () =>
    (await import('./pages/workflows/detail/project-outbuy-pay/subform-outbuy-pay'))
      .SubformOutbuyPayPage,
  SubformPartbuyPayPage: async () =>
    (await import('./pages/workflows/detail/part-buy-pay/subform-part-buy-pay'))
      .SubformPartbuyPayPage,
  tourApplyPage: async () =>
    (await import('./pages/workflows-non-custom/tourApply/tourApply')).tourApplyPage,
  projectSelectPage: async () =>
    (await import('./pages/workflows-non-custom/tourApply/projectSelect')).projectSelectPage,
  externalTrainPage: async () =>
    (await import('./pages/workflows-non-custom/externalTrain/externalTrain')).externalTrainPage,
  laborPage: async () => (await import('./pages/workflows-non-custom/labor/labor')).laborPage,
  employSelectPage: async () =>
    (await import('./pages/workflows-non-custom/labor/employSelect')).employSelectPage,
  emailPage: async () => (await import('./pages/workflows-non-custom/email/email')).emailPage,
} satisfies Pages;

type Built<Table extends Pages> = {
  [Name in keyof Table]: Table[Name] extends Type<infer Page> | (() => Promise<Type<infer Page>>)
    ? Page
    : never;
};

declare module './navigation/page-registry' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface KnownPages extends Built<typeof pages & typeof laterPages> {}
}
