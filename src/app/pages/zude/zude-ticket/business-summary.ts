/*
 * Shows a column of report blocks for one set of service areas and starts their requests in a
 * chosen order. The template decides where a block stands and BLOCKS when it asks; BLOCKS also
 * feeds the component's imports, so a new block needs a place in both. Blocks and filter menu meet
 * in one SummaryFilters: the block it holds lends the menu its filter fields, and applying or
 * clearing goes to that block. The pending block also takes its area list from the answer of the
 * opened block.
 */
import { NgTemplateOutlet } from '@angular/common';
import { AfterViewInit, Component, Type, inject, input, viewChildren } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { FilterMenu } from '../../../lists/filter-menu';
import { HubTab } from './hub-tab';
import { AcceptanceBlock } from './summary/acceptance-block';
import { DeliveryBlock } from './summary/delivery-block';
import { DoaBlock } from './summary/doa-block';
import { GpBlock } from './summary/gp-block';
import { InspectionsBlock } from './summary/inspections-block';
import { KpiBlock } from './summary/kpi-block';
import { OpenedBlock } from './summary/opened-block';
import { PendingBlock } from './summary/pending-block';
import { PointsBlock } from './summary/points-block';
import { RequestsBlock } from './summary/requests-block';
import { ServiceReportsBlock } from './summary/service-reports-block';
import { SpecialBlock } from './summary/special-block';
import { StaffBlock } from './summary/staff-block';
import { SummaryBlock, SummaryFilters } from './summary/summary-block';
import { TransitBlock } from './summary/transit-block';

/** In the order in which they ask: the quick answers first. */
const BLOCKS: Type<SummaryBlock>[] = [
  DeliveryBlock,
  DoaBlock,
  OpenedBlock,
  ServiceReportsBlock,
  PendingBlock,
  TransitBlock,
  InspectionsBlock,
  RequestsBlock,
  PointsBlock,
  SpecialBlock,
  AcceptanceBlock,
  StaffBlock,
  KpiBlock,
  GpBlock,
];

/** The figures of the service areas that the user may see. Each block asks for its own. */
@Component({
  selector: 'business-summary',
  imports: [BLOCKS, FilterMenu, IonContent, NgTemplateOutlet],
  template: `
    @let ids = areaIds();
    <ion-content>
      <delivery-block [areaIds]="ids" />
      <doa-block [areaIds]="ids" />
      <opened-block #opened [areaIds]="ids" />
      <staff-block [areaIds]="ids" />
      <gp-block [areaIds]="ids" />
      <kpi-block [areaIds]="ids" />
      <service-reports-block [areaIds]="ids" />
      <inspections-block [areaIds]="ids" />
      <pending-block [areaIds]="ids" [areas]="opened.report.value?.areaList" />
      <points-block [areaIds]="ids" />
      <requests-block [areaIds]="ids" />
      <special-block [areaIds]="ids" />
      <acceptance-block [areaIds]="ids" />
      <transit-block [areaIds]="ids" />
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
  /**
   * Blocks are found by the SummaryBlock token, which a block has to provide for itself with
   * useExisting, as DoaBlock does. One that did not would be drawn but not asked from here.
   */
  private readonly blocks = viewChildren(SummaryBlock);

  ngAfterViewInit() {
    // The blocks can be queried only once the view is built; any earlier the list would be empty
    // and nothing would be asked.
    this.entered();
  }

  override entered() {
    // None of the calls is waited for, so answers may arrive in another order. A kind without a
    // block on the screen is passed over.
    for (const kind of BLOCKS) {
      this.blocks()
        .find((block) => block instanceof kind)
        ?.ask();
    }
  }
}
