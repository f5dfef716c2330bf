import { Injectable } from '@angular/core';
import { PageStack } from './page-stack';

export const WORKFLOW_TAB = 1;
export const TICKET_TAB = 2;

/** Which of the main tabs is selected; kept by the page that shows them. */
@Injectable({ providedIn: 'root' })
export class MainTabs {
  selected = WORKFLOW_TAB;
  /** The selected tab's own stack. */
  stack?: PageStack;
}
