import { Component, OnInit } from '@angular/core';
import { SHOWN } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { INBOX } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { LineList } from '../../../forms/line-list';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { RecordRow } from '../../../forms/record-rows';
import { Code, isOn, nameOf } from '../../../models/codes';
import { shownDate } from '../../../models/local-time';
import { MoneyPipe, moneyText } from '../../../pipes/money';

interface RaisedLine {
  dataProjectName: Code;
  dataCostProject: Code;
  payDate: string;
  remark: string;
  amount: number;
}

interface RaisedPayment {
  /** What kind of project the money was raised for: 29 to 32. */
  projectType?: Code;
  payAim?: string;
  /** The payee is a person. */
  isPersonal?: Code | boolean | null;
  /** The same under the name that the server reads. */
  is_personal?: Code | boolean | null;
  bankName?: string;
  bankNo?: string;
  costSum?: number;
  recordNum?: string | null;
  wFormRaisedDes?: RaisedLine[];
}

const TITLES: Record<Code, string> = {
  29: 'IT管理外包服务项目付款流程',
  30: 'IT基础设施支持与维护服务区域扩展项目付款申请',
  32: '其他主营业务相关项目付款申请',
};

/** Pays for a project with raised funds. The application comes filled in; only its number is given here. */
@Component({
  selector: 'page-raised',
  imports: [FORM_PARTS, LineList, MoneyPipe],
  providers: FLOW_ACTIONS,
  template: `
    <flow-frame [page]="this">
      @if (forms) {
        <flow-group title="公摊&分摊费用申请基本信息">
          <record-rows [rows]="rows" [record]="forms" />
        </flow-group>
        <line-list
          title="报销明细信息"
          [lines]="forms.wFormRaisedDes"
          [canOpen]="false"
          [total]="forms.costSum | money: '¥'"
        >
          <ng-template let-line>
            <h3>
              {{ named('projectNameTypes', line.dataProjectName) }}
              {{ named('costProjects', line.dataCostProject) }}
            </h3>
            <p>{{ day(line.payDate) }} {{ line.remark }}</p>
            <div end>
              <strong>{{ line.amount | money }}</strong>
            </div>
          </ng-template>
        </line-list>
        <number-group typed [page]="this" />
      }
    </flow-frame>
  `,
})
export class raisedPage extends NonCustomFormPage<RaisedPayment> implements OnInit {
  readonly flow: FlowForm = {
    ...INBOX,
    path: 'wformraise',
    // The server answers to the number of another payment's form.
    showId: 21,
    store: 'body',
    flowName: '公摊&分摊费用付款申请',
    key: 'wformRaisedId',
    audit: 'small',
    recordNum: { member: 'recordNum', column: 'RECORD_NUM_NOW', flowId: 31 },
  };

  readonly day = shownDate;

  readonly rows: RecordRow<RaisedPayment>[] = [
    ['付款对象', 'payAim'],
    ['付款对象为个人', 'isPersonal', { kind: 'toggle', right: () => SHOWN }],
    ['开户行', 'bankName'],
    ['开户行账号', 'bankNo'],
    ['付款总额(元)', ({ costSum }) => moneyText(costSum, '¥')],
  ];

  private openedAs = '';

  /** The title tells the kind of project, which only the record knows. */
  override async ngOnInit() {
    this.openedAs = this.title;
    this.title = '';
    await super.ngOnInit();
  }

  protected override afterLoad() {
    const { projectType = '' } = this.forms ?? {};
    this.title =
      String(projectType) === '31'
        ? `${this.instinceInfo?.['isTitleShow'] ?? ''}${this.openedAs}`
        : (TITLES[projectType] ?? '');
  }

  named(list: string, code: Code) {
    return nameOf(code, this.options(list), 'value', 'name');
  }

  override vaildForm() {
    const toCompany = ({ isPersonal }: RaisedPayment) => !isOn(isPersonal);
    return this.check([
      ['payAim', '请选择付款对象!'],
      [(form) => form.bankName || !toCompany(form), '请填写开户行!'],
      [(form) => form.bankNo || !toCompany(form), '请填写开户行账号!'],
      [({ wFormRaisedDes }) => wFormRaisedDes?.length, '请增加报销明细信息!'],
    ]);
  }

  protected override getFormParam() {
    const { is_personal, isPersonal } = this.forms!;
    return {
      ...super.getFormParam(),
      wformSharePayappId: this.pid,
      is_personal: isOn(is_personal) || isOn(isPersonal) ? '1' : '0',
    };
  }
}
