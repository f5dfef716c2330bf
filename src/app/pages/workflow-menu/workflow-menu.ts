import { Component, OnInit, inject } from '@angular/core';
import { AccordionListComponent } from '../../components/accordion-list/accordion-list';
import { ListAnswer } from '../../lists/answer';
import { AnswerState } from '../../lists/answer-state';
import { linesOf } from '../../models/lines';
import { WorkflowMenuEntry } from '../../models/workflow';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageName } from '../../navigation/page-registry';
import { getNonCustomPage } from '../../providers/workflow/routing-tables';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';

/** The flows that the user may start. */
@Component({
  selector: 'page-workflow-menu',
  imports: [AccordionListComponent, AnswerState, PAGE_PARTS],
  templateUrl: './workflow-menu.html',
  styleUrl: './workflow-menu.scss',
})
export class WorkflowMenuPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);

  /** Opens the generic screen. */
  callback?: (flow: WorkflowMenuEntry) => Promise<void>;
  /** Opens a form page of its own. */
  callback2?: (flow: WorkflowMenuEntry, page: PageName) => Promise<void>;
  readonly linesOf = linesOf;
  readonly flows = new ListAnswer(() => this.erp.activeWorkflows());

  ngOnInit() {
    void this.flows.ask();
  }

  get active_workflows() {
    return this.flows.value ?? [];
  }

  createFlow(flow: WorkflowMenuEntry) {
    const page = getNonCustomPage(flow.definite_KEY);
    if (page) void this.callback2?.(flow, page);
    else void this.callback?.(flow);
  }
}
