/*
 * Shows the shares of finished and uploaded service reports for one of two years, with a tab for
 * faults and one for inspections. Each year has a report of its own, made by `ofYear`, and
 * `report` is whichever `curYear` points to, so the frame and the template follow the turn of the
 * year. `ask()` starts only this year's request, whose reply sets off the other. The button has no
 * text, and so is not drawn, until this year's figures are there.
 */
import { Component } from '@angular/core';
import { Code } from '../../../../models/codes';
import { ServerReply } from '../../../../models/server-reply';
import { ServiceReports } from '../../../../models/service/summary';
import { FigureGrid } from '../../figure-grid';
import { FigureTabs } from '../../figure-tabs';
import { Report } from './report';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_SERVICE_SEARCH = '/api/v1/ticket/serviceReportSearch';

interface Reply extends ServerReply {
  serviceReport?: ServiceReports;
}

/** How many service reports are finished and uploaded, for faults and for inspections. */
@Component({
  selector: 'service-reports-block',
  imports: [FigureGrid, FigureTabs, SummaryFrame],
  template: `
    @let all = report.value?.serviceReport;
    <summary-block
      title="服务单汇总"
      [button]="info_serviceReport.value ? year + '年度' : ''"
      [block]="this"
      (turn)="YearChanged()"
    >
      <span figures>
        (完成率{{ all?.year_finish_percent }}%/上传率{{ all?.year_uploaded_percent }}%)
      </span>
      @if (expanded && all) {
        <figure-tabs
          [tabs]="tabs"
          [(tab)]="serviceReportTab"
          (open)="serviceReportDetail($event, 'all')"
        />
        <figure-grid
          [rows]="serviceReportTab === '1' ? all.list : all.list_check"
          (choose)="serviceReportDetail(serviceReportTab, $event.id, $event.name)"
        >
          <ng-template let-area>
            {{ area.name }}<br />({{ area.finish_percent }}%/{{ area.uploaded_percent }}%)
          </ng-template>
        </figure-grid>
      }
    </summary-block>
  `,
  providers: [{ provide: SummaryBlock, useExisting: ServiceReportsBlock }],
})
export class ServiceReportsBlock extends SummaryBlock {
  /** "1": this year, "0": the last one. */
  curYear: '0' | '1' = '1';
  serviceReportTab = '1';

  readonly info_serviceReport0 = this.ofYear('0');
  /** The last year is the less urgent one: its turn comes with this year's reply, also after 重试. */
  readonly info_serviceReport = this.ofYear('1', () => void this.info_serviceReport0.ask());

  /**
   * A getter, so that the inherited `reports` also holds just the year on show: a failure of the
   * other one stays out of sight until the user turns to it.
   */
  get report() {
    return this.curYear === '1' ? this.info_serviceReport : this.info_serviceReport0;
  }

  get year() {
    return this.yearAt(this.curYear);
  }

  /**
   * Both tabs come from one reply: the first reads the plain percentages, the second those with
   * `check` in their names.
   */
  get tabs() {
    const all = this.report.value?.serviceReport;
    // A missing figure leaves its place empty, giving "(%/%)" when there are none, where a
    // template string would otherwise print "undefined".
    const rates = (finished: unknown, uploaded: unknown) =>
      `(${finished ?? ''}%/${uploaded ?? ''}%)`;
    return [
      { value: '1', title: '事件单', figure: rates(all?.finish_percent, all?.uploaded_percent) },
      {
        value: '2',
        title: '巡检',
        figure: rates(all?.finishcheck_percent, all?.uploadedcheck_percent),
      },
    ];
  }

  /**
   * Last year's report is left out on purpose, as this year's reply asks for it; starting it here
   * too would send its request twice.
   */
  override ask() {
    void this.info_serviceReport.ask();
  }

  YearChanged() {
    this.curYear = this.curYear === '1' ? '0' : '1';
  }

  /**
   * `area` is a row's id, or "all" from a tab. A tab gives no name, and the key is then left out
   * of the inputs instead of being passed as undefined.
   */
  serviceReportDetail(tab: string, area: Code, name?: string) {
    void this.stack.push('ZudeReportServicePage', {
      area,
      ...(name !== undefined && { name }),
      year: this.year,
      areaIds: this.areaIds(),
      tab,
    });
  }

  private ofYear(index: '0' | '1', came = () => {}) {
    return new Report(
      () => ({ keyword: '', areaIds: this.areaIds(), year: this.yearAt(index) }),
      async (query) => {
        const reply = await this.zude.getCommonUrlInfo<Reply>(API_REPORT_SERVICE_SEARCH, query);
        // Runs only once the request has succeeded: if it rejects, the `await` throws and the last
        // year is not asked for. The call does not wait, so this year's reply is not held up.
        came();
        return reply;
      },
    );
  }
}
