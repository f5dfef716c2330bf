import {
  Component,
  Directive,
  Injectable,
  TemplateRef,
  ViewEncapsulation,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';
import type { Answer } from '../../../../lists/answer';
import { FailureNote } from '../../../../navigation/failure-note';
import { PageStack } from '../../../../navigation/page-stack';
import { ZudeProvider } from '../../../../providers/zude/zude-provider';
import { thisYear } from '../../months';

addIcons({ 'chevron-forward': chevronForward });

/** The one menu in which every block shows its filters. */
@Injectable()
export class SummaryFilters {
  open = false;
  block?: SummaryBlock;
}

/**
 * One report of the business summary. A block lives as long as the hub: its filters, choices and figures stay.
 * It provides itself: `providers: [{ provide: SummaryBlock, useExisting: StaffBlock }]`.
 * Its filters stand in a template: `<ng-template #filters><flow-date [(value)]="year" /></ng-template>`.
 */
@Directive()
export abstract class SummaryBlock {
  protected readonly zude = inject(ZudeProvider);
  protected readonly stack = inject(PageStack);
  /** The areas that the user may see, parted by commas. */
  readonly areaIds = input.required<string>();
  readonly filters = viewChild('filters', { read: TemplateRef });
  expanded = false;
  private readonly thisYear = Number(thisYear());
  abstract readonly report: Answer<object>;

  /** All that the block asks. */
  get reports(): Answer<object>[] {
    return [this.report];
  }

  ask() {
    for (const report of this.reports) void report.ask();
  }

  /** "1": this year, "0": the last one, as its figures were asked for: New Year may have come since. */
  protected yearAt(index: '0' | '1') {
    return String(this.thisYear - 1 + Number(index));
  }

  /** Sets the filters back. Nothing is asked until the user says so. */
  clear() {}
}

/**
 * The frame of a block: its title with the main figures, which may open a page, one button, and what shows below.
 * `<summary-block title="人员汇总" [block]="this"><span figures>…</span> @if (expanded) { … }</summary-block>`
 */
@Component({
  selector: 'summary-block',
  imports: [FailureNote, IonIcon, IonSpinner],
  template: `
    @let own = block();
    <header>
      <h2 (click)="own.expanded = !own.expanded">{{ title() }}</h2>
      @if (button()) {
        <button type="button" class="action" (click)="press()">{{ button() }}</button>
      }
      <button
        type="button"
        class="arrow"
        [attr.aria-label]="title()"
        [attr.aria-expanded]="own.expanded"
        (click)="own.expanded = !own.expanded"
      >
        <ion-icon name="chevron-forward" />
      </button>
    </header>
    @if (own.report.value) {
      <ng-content select="[figures]" />
    }
    @if (missing; as report) {
      <failure-note class="missing" [reason]="report.failure" (again)="report.ask()" />
    } @else if (!own.report.value) {
      <ion-spinner />
    }
    <ng-content />
  `,
  styleUrl: './summary-block.scss',
  // The figures and the body are the block's elements.
  encapsulation: ViewEncapsulation.None,
})
export class SummaryFrame {
  private readonly filters = inject(SummaryFilters);
  readonly block = input.required<SummaryBlock>();
  readonly title = input.required<string>();
  /** Opens the block's filters if it has any. */
  readonly button = input('');
  readonly turn = output();

  /** What has failed and has no older figures to show. */
  get missing() {
    return this.block().reports.find(({ value, failure }) => value === undefined && failure);
  }

  press() {
    const block = this.block();
    if (block.filters()) Object.assign(this.filters, { block, open: true });
    else this.turn.emit();
  }
}
