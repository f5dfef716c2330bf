/*
 * Sums up the spare parts out with engineers in one foldable block per age, with quantity and cost
 * in the heading. With area_name 'all' it draws the areas from the info handed in and makes no
 * request; otherwise it asks for one area's engineers and draws no block until they are there. In
 * that second case a tap on a heading or an engineer opens the list of parts, and the quantity
 * goes along as that list's total. An entry in isShow means folded, not shown: the record starts
 * empty, so the blocks start open.
 */
import { Component, OnInit, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { exactSum } from '../../../models/amounts';
import { Code, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ServerReply } from '../../../models/server-reply';
import { Figure, TransitFigures, TransitReport } from '../../../models/service/summary';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { FigureGrid } from '../figure-grid';
import { inBrackets } from '../title-texts';
import { TRANSIT_AGES, TransitAge } from '../transit-ages';

addIcons({ 'chevron-down': chevronDown });

const API_PART_ON_WAY = '/api/v1/ticket/partOnWayByEnginner';

/** An area, or an engineer of the area that is shown. */
type Row = TransitFigures & { name?: string; engineer_name?: string };

interface Reply extends ServerReply {
  partOnWay?: Row[];
}

/** The spare parts that engineers have, by age: those of all areas, or of one area's engineers. */
@Component({
  selector: 'page-zude-report-partonway',
  imports: [AnswerState, FigureGrid, PAGE_PARTS],
  template: `
    <title-bar [title]="title" />
    <ion-content>
      @if (!ofAll) {
        <answer-state [of]="report" />
      }
      @for (age of shownAges; track age.dayType) {
        @let rows = rowsOf(age);
        @let heading = age.title + '(' + sum(rows, age.count) + '/' + sum(rows, age.price) + ')';
        @let folded = isShow[age.dayType];
        <header>
          @if (ofAll) {
            <strong>{{ heading }}</strong>
          } @else {
            <button
              type="button"
              class="heading"
              (click)="partOnWayDetail(age, 'all', sum(rows, age.count))"
            >
              {{ heading }}
            </button>
          }
          <button
            type="button"
            [attr.aria-label]="age.title"
            [attr.aria-expanded]="!folded"
            (click)="isShow[age.dayType] = !folded"
          >
            <ion-icon name="chevron-down" [class.folded]="folded" />
          </button>
        </header>
        @if (!folded) {
          <figure-grid
            [plain]="ofAll"
            [rows]="rows"
            (choose)="partOnWayDetail(age, $event.engineer_name ?? '', $event[age.count] ?? 0)"
          >
            <ng-template let-row>
              {{ row.name ?? row.engineer_name }}({{ row[age.count] }}/{{ row[age.price] }})
            </ng-template>
          </figure-grid>
        }
      }
    </ion-content>
  `,
  styles: `
    header {
      display: flex;
      align-items: center;
      min-height: 44px;
      margin-top: 8px;
      padding-left: 16px;
    }

    strong,
    .heading {
      flex: 1;
      font-weight: 600;
      text-align: left;
    }

    button {
      min-width: 44px;
      min-height: 44px;
      padding: 0;
      border: 0;
      background: none;
      font: inherit;
      color: var(--ion-color-primary);
    }

    .folded {
      transform: rotate(-90deg);
    }
  `,
})
export class ZudeReportPartonwayPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);

  area_id: Code = '';
  /** "all": of all areas, as the hub has just shown them. */
  area_name = '';
  /**
   * Read when area_name is 'all'; without it the blocks are still drawn, but have no rows.
   */
  info?: TransitReport;
  part_company = '';
  /** Which ages are folded away. */
  readonly isShow: Record<string, boolean> = {};

  readonly report = new Answer(() => {
    const { area_id, area_name, part_company } = this;
    const query = { area_id, area_name, part_company };
    return this.zude.getCommonUrlInfo<Reply>(API_PART_ON_WAY, query);
  });

  /**
   * area_name must be set before this runs, since it decides whether a request is made at all.
   */
  ngOnInit() {
    if (!this.ofAll) void this.report.ask();
  }

  get ofAll() {
    return this.area_name === 'all';
  }

  get title() {
    return this.ofAll ? '备件在途' : `备件在途${inBrackets(this.area_name)}`;
  }

  /** None until the area's figures are there: a 0 would be a wrong one. */
  get shownAges() {
    return this.ofAll || this.report.value ? TRANSIT_AGES : [];
  }

  /** All areas, but only those engineers who have any. */
  rowsOf({ count }: TransitAge): Row[] {
    if (this.ofAll) return linesOf(this.info?.partOnWay?.list);
    // Dropped rows also leave the sums: counts of 3, 0 and 2 give two engineers and a quantity of
    // 5 in the heading, and a price on the row with 0 isn't added.
    return linesOf(this.report.value?.partOnWay).filter((row) => !same(row[count], 0));
  }

  /**
   * The age names the member to add up, so the same method serves both halves of the heading.
   */
  sum(rows: Row[], member: TransitAge['count' | 'price']) {
    return exactSum(rows, member);
  }

  /**
   * A heading passes 'all' and the sum of its rows, an engineer passes their name and own figure.
   * The count must belong to the same choice as the name, since the list page takes it as its
   * total.
   */
  partOnWayDetail({ dayType }: TransitAge, enginner_name: string, count: Figure) {
    const { area_id, part_company, area_name } = this;
    // The keys are the list page's field names, the spelling enginner_name included.
    const inputs = { area_id, part_company, dayType, enginner_name, area_name, count };
    void this.stack.push('ZudeReportPartonwayListPage', inputs);
  }
}
