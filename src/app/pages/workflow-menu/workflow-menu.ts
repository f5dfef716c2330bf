import { Component, OnInit, inject } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { AccordionListComponent } from '../../components/accordion-list/accordion-list';
import { WorkflowMenuEntry, WorkflowMenuGroup } from '../../models/workflow';
import { readable } from '../../navigation/messages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { getNonCustomPage } from '../../providers/workflow/routing-tables';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';

/** The flows that the user may start. */
@Component({
  selector: 'page-workflow-menu',
  imports: [AccordionListComponent, IonSpinner, PAGE_PARTS],
  templateUrl: './workflow-menu.html',
  styleUrl: './workflow-menu.scss',
})
export class WorkflowMenuPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);

  /** Opens the generic screen. */
  callback?: (flow: WorkflowMenuEntry) => Promise<void>;
  /** Opens a form page of its own. */
  callback2?: (flow: WorkflowMenuEntry, page: string) => Promise<void>;
  active_workflows: WorkflowMenuGroup[] = [];
  loading = true;

  async ngOnInit() {
    try {
      this.active_workflows = await this.erp.activeWorkflows();
    } catch (failure) {
      console.warn('flows', readable(failure));
    } finally {
      this.loading = false;
    }
  }

  createFlow(flow: WorkflowMenuEntry) {
    const page = getNonCustomPage(flow.definite_KEY);
    if (page) void this.callback2?.(flow, page);
    else void this.callback?.(flow);
  }
}
