import { NgTemplateOutlet } from '@angular/common';
import { AfterViewInit, Component, Type, inject, input, viewChildren } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { FilterMenu } from '../../../lists/filter-menu';
import { HubTab } from './hub-tab';
import { RequestsBlock } from './summary/requests-block';
import { SummaryBlock, SummaryFilters } from './summary/summary-block';

/** The order in which they ask, which is not that of the screen. */
const ORDER: Type<SummaryBlock>[] = [RequestsBlock];

/** The figures of the service areas that the user may see. Each block asks for its own. */
@Component({
  selector: 'business-summary',
  imports: [FilterMenu, IonContent, NgTemplateOutlet, RequestsBlock],
  template: `
    <ion-content>
      <requests-block [areaIds]="areaIds()" />
    </ion-content>
    <filter-menu
      [(open)]="filters.open"
      (apply)="filters.block?.ask()"
      (clear)="filters.block?.clear()"
    >
      <ng-container *ngTemplateOutlet="filters.block?.filters() ?? null" />
    </filter-menu>
  `,
  styles: `
    ion-content {
      --background: var(--page-background);
    }
  `,
  providers: [SummaryFilters, { provide: HubTab, useExisting: BusinessSummary }],
})
export class BusinessSummary extends HubTab implements AfterViewInit {
  readonly areaIds = input.required<string>();
  readonly filters = inject(SummaryFilters);
  private readonly blocks = viewChildren(SummaryBlock);

  ngAfterViewInit() {
    this.entered();
  }

  override entered() {
    for (const kind of ORDER)
      this.blocks()
        .find((block) => block instanceof kind)
        ?.ask();
  }
}
