import { Component, OnInit } from '@angular/core';
import { CardHead, LineCards } from '../../../forms/line-cards';
import { ProjectLine } from '../../../forms/project/project-record';
import { RecordRow } from '../../../forms/record-rows';
import { Flags } from '../../../forms/template-card';
import { firstOfEach, linesOf } from '../../../models/lines';
import { PAGE_PARTS } from '../../../navigation/page-parts';

type Row = RecordRow<ProjectLine>;

const PERIOD: Row[] = [
  ['服务开始时间：', 'start_date'],
  ['服务结束时间：', 'end_date'],
];
const MONTHS: Row = ['合同月份：', 'period'];
const ADDRESS: Row = ['最终用户地址：', 'final_customer_address'];
const REASON: Row = ['折扣申请理由：', 'discount_reason'];

const GOODS = [...PERIOD, MONTHS, ADDRESS, REASON];
const OTHERS = [...PERIOD, MONTHS, REASON];

/** What each business division has to know of its services. */
const TERMS: Record<string, Row[]> = {
  2: [
    ...PERIOD,
    ADDRESS,
    ['备件和备机资源：', 'parts_ref'],
    ['人员安排和技术资源：', 'personnel_ref'],
    ['巡检服务要求：', 'check_require'],
    ['培训要求：', 'train_require'],
    ['合同交付物：', 'deliverable'],
    [
      '是否有现场备机需求：',
      ({ ispartinfield }) => ({ 1: '是', 0: '否' })[String(ispartinfield)],
      { mark: 'ispartinfield' },
    ],
    ['现场备机或其他特殊要求说明：', 'promise_instruction'],
  ],
  3: GOODS,
  4: [
    ...PERIOD,
    MONTHS,
    ADDRESS,
    ['数据库服务（注明服务详细内容）：', 'database_service'],
    ['巡检服务要求（巡检方式、频度）:', 'check_require'],
    ['系统集成服务：', 'si_service'],
    ['其他PS服务：', 'other_ps_service'],
    REASON,
  ],
  5: GOODS,
  6: GOODS,
};

/** What a project's services ask of the divisions that render them. */
@Component({
  selector: 'page-contract-locationcode',
  imports: [LineCards, PAGE_PARTS],
  template: `
    <title-bar title="审批信息" />
    <ion-content>
      <line-cards
        key="w_form_locationcode_id"
        empty="该项目没有服务"
        [lines]="shown"
        [head]="head"
        [rows]="rowsOf"
        [isChange]="isChange"
      />
    </ion-content>
  `,
})
export class ContractLocationcodePage implements OnInit {
  projectList?: ProjectLine[];
  isChange?: Flags;
  /** All services of a division have the same terms. */
  shown: ProjectLine[] = [];
  readonly head: CardHead = [
    '业务分类：',
    ({ business_division_name }) => business_division_name,
    'business_division_id',
  ];
  readonly rowsOf = ({ business_division_id }: ProjectLine) =>
    TERMS[String(business_division_id)] ?? OTHERS;

  ngOnInit() {
    this.shown = firstOfEach(linesOf(this.projectList), ({ business_division_id: id }) => id);
  }
}
