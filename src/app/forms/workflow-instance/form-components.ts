/*
 * Maps component names to functions that import a form's module only when called, so a form's code
 * is not loaded until its flow is opened.
 */
import { Type } from '@angular/core';
import type { WorkflowInstanceComponent } from './meta-form';

/**
 * The interface is imported as a type only, which leaves no import of `meta-form` at run time. A
 * failed import rejects the promise and is left to the caller.
 */
type Load = () => Promise<Type<WorkflowInstanceComponent>>;

/** The forms of the custom flows, by the names that the routing table gives. */
export const FORM_COMPONENTS: Record<string, Load> = {
  // Keys must match the routing names letter for letter; an unknown name gives undefined, although
  // the type promises a function.
  LeaveRequestComponent: async () => (await import('./leave-request')).LeaveRequestComponent,
  RegularEmployeeApplyComponent: async () =>
    (await import('./regular-employee-apply')).RegularEmployeeApplyComponent,
  ChangePositionComponent: async () => (await import('./change-position')).ChangePositionComponent,
  ExtraworkRequestComponent: async () =>
    (await import('./extrawork-request')).ExtraworkRequestComponent,
  RewardComponent: async () => (await import('./reward')).RewardComponent,
  RecruitComponent: async () => (await import('./recruit')).RecruitComponent,
  OutlayComponent: async () => (await import('./outlay')).OutlayComponent,
  DepartmentPayComponent: async () => (await import('./department-pay')).DepartmentPayComponent,
  ProjectOutBuyPayComponent: async () =>
    (await import('./project-outbuy-pay')).ProjectOutBuyPayComponent,
  PartBuyPayComponent: async () => (await import('./part-buy-pay')).PartBuyPayComponent,
};
