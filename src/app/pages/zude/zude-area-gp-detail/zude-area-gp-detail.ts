import { Component } from '@angular/core';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { GP_COSTS, GpProjectRow } from '../../../models/service/summary';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { moneyText } from '../../../pipes/money';

type Amount = 'GP' | 'NSR' | keyof typeof GP_COSTS;

const money = (label: string, member: Amount): RecordRow<GpProjectRow> => [
  `${label}:`,
  (project) => moneyText(project[member], '¥'),
];

const ROWS: RecordRow<GpProjectRow>[] = [
  ['项目号:', 'PROJECTNUM'],
  ['项目名称:', 'PROJECTNAME'],
  ['客户:', 'CUSTOMERNAME'],
  ['销售:', 'SALES'],
  ['销售助理:', 'SALEOA'],
  ['服务区域:', 'AREA'],
  ['销售区域:', 'SALEAREA'],
  ['事业部:', 'DEPTNAME'],
  ['服务产品名:', 'SERVICENAME'],
  money('GP', 'GP'),
  money('NSR', 'NSR'),
  ...Object.entries(GP_COSTS).map(([member, label]) => money(label, member as Amount)),
];

/** What a project earns, and what it takes. */
@Component({
  selector: 'page-zude-area-gp-detail',
  imports: [PAGE_PARTS, RecordRows],
  styles: `
    record-rows {
      display: block;
      background: var(--ion-background-color);
    }
  `,
  template: `
    <title-bar title="{{ info.PROJECTNUM }}详情" />
    <ion-content><record-rows [rows]="ROWS" [record]="info" /></ion-content>
  `,
})
export class ZudeAreaGpDetailPage {
  info: GpProjectRow = {};
  readonly ROWS = ROWS;
}
