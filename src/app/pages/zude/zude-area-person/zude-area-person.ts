import { Component, OnInit, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';
import { SumFooter } from '../../../forms/sum-footer';
import { Answer } from '../../../lists/answer';
import { Code } from '../../../models/codes';
import { EngineerRow, Figure, ZudeEngineerSummary } from '../../../models/service/summary';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { daysText } from '../days-text';
import { EngineerGrid } from '../engineer-grid';
import { areaText } from '../title-texts';

addIcons({ 'chevron-forward': chevronForward });

const API_AREA_PERSON_REPORT = '/api/v1/ticket/areaPersonByEnginner';

/** Tickets accepted, arranged within the chosen days, and in progress. */
interface Row extends EngineerRow {
  count?: Figure;
  count2?: Figure;
  count3?: Figure;
}

interface Group {
  horgName: string;
  tktNum?: Figure;
  workTktNum?: Figure;
  opingNum?: Figure;
}

interface Reply extends ZudeEngineerSummary<Row, Group> {
  /** Engineers, in all and by line of business. */
  count?: Figure;
  ma?: Figure;
  ms?: Figure;
  ps?: Figure;
  other?: Figure;
  area_tktNum?: Figure;
  area_workTktNum?: Figure;
  area_opingNum?: Figure;
}

/** What the engineers of an area have to do. */
@Component({
  selector: 'page-zude-area-person',
  imports: [EngineerGrid, PAGE_PARTS, SumFooter],
  providers: [PageActions],
  template: `
    <title-bar [title]="title" />
    <engineer-grid
      [report]="report"
      [groupTitle]="groupTitle"
      (choose)="enginnerTktDetail($event.engineer_id, $event.engineer_name)"
    >
      <ng-template let-row>
        {{ row.engineer_name }}({{ row.count }}/{{ row.count2 }}/{{ row.count3 }})
      </ng-template>
      <ng-template #heading>
        <ion-button fill="clear" size="small" (click)="selectDays()">{{ days_str }}</ion-button>
      </ng-template>
    </engineer-grid>
    <ion-footer>
      <button type="button" aria-label="全部派工单" (click)="enginnerTktDetail('', '')">
        <sum-footer [sums]="sums" />
        <ion-icon name="chevron-forward" />
      </button>
    </ion-footer>
  `,
  styles: `
    ion-footer button {
      position: relative;
      width: 100%;
      padding: 0;
      border: 0;
      background: none;
      font: inherit;
      text-align: left;
      color: inherit;
    }

    ion-footer sum-footer {
      padding-right: 22px;
    }

    ion-icon {
      position: absolute;
      inset: 0 3px 0 auto;
      height: 100%;
      color: var(--quiet-text);
    }

    ion-button {
      min-width: 44px;
      min-height: 44px;
    }
  `,
})
export class ZudeAreaPersonPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);
  private readonly page = inject(PageActions);

  area_id: Code = '';
  area_name = '';
  areaIds = '';
  yearMM = '';
  /** As it was typed, once somebody has. */
  days: Code = 1;

  readonly report = new Answer(() => {
    const { area_id, areaIds, yearMM, days } = this;
    const query = { area_id, areaIds, yearMM, days };
    return this.zude.getCommonUrlInfo<Reply>(API_AREA_PERSON_REPORT, query);
  });

  ngOnInit() {
    void this.report.ask();
  }

  get title() {
    return `区域${areaText(this.area_id, this.area_name)}`;
  }

  get days_str() {
    return daysText(this.days);
  }

  readonly groupTitle = ({ horgName, tktNum, workTktNum, opingNum }: Group) =>
    `${horgName} (接单数${tktNum ?? ''}/安排工单数${workTktNum ?? ''}/处理中${opingNum ?? ''})`;

  get sums() {
    const all: Reply = this.report.value ?? {};
    const people = [
      `汇总:${all.count ?? ''}`,
      `MA:${all.ma ?? ''}`,
      `MS:${all.ms ?? ''}`,
      `PS:${all.ps ?? ''}`,
      `OT:${all.other ?? ''}`,
    ];
    return [
      { label: '人数', value: people.join('/') },
      { label: '接单数', value: String(all.area_tktNum ?? '') },
      { label: '安排工单数', value: String(all.area_workTktNum ?? '') },
      { label: '处理中', value: String(all.area_opingNum ?? '') },
    ];
  }

  async selectDays() {
    const typed = await this.page.prompt(
      '设置工作安排的派工单的天数',
      [{ name: 'days', type: 'number', placeholder: '天数', value: this.days }],
      ({ days }) => (days ? undefined : '请输入工作安排的派工单的天数'),
      '确定',
    );
    if (!typed) return;
    const { days } = this;
    this.days = typed['days'];
    const came = await this.page.once(
      () => this.report.ask(),
      () => undefined,
    );
    // Older figures stay, and so do their days.
    if (!came) this.days = days;
  }

  /** Without an engineer: the tickets of all of them. */
  enginnerTktDetail(engineer_id: Code, enginner_name: string) {
    const { areaIds, area_id, area_name, days, yearMM } = this;
    const area = { areaIds, area_id, area_name, days, yearMM };
    void this.stack.push('ZudeAreaPersonTktListPage', { ...area, enginner_name, engineer_id });
  }
}
