import { Component, inject } from '@angular/core';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { INBOX } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm, NonCustomFormPage, SavedFlow } from '../../../forms/non-custom-form-page';
import { RecordRow } from '../../../forms/record-rows';
import { Code, same } from '../../../models/codes';
import { ModalPages } from '../../../navigation/modal-pages';
import type { ChosenTraining } from './externalTrainDetail';

interface TrainingPayment {
  /** The training that is paid, and what its flow is called. */
  wformExternaTrainId?: Code;
  title?: string;
  projectName?: string;
  servicePeriod?: string;
  pay?: string;
  invoice_title?: Code;
  /** "1": the company pays, not the employee. */
  payType?: Code;
  payaim?: string;
  bankname?: string;
  bankno?: string;
  remark?: string;
  recordNum?: string | null;
}

const INVOICE_TITLES = [
  { value: '0', text: 'Ravaz总部' },
  { value: '1', text: '分公司' },
];
const PAYERS = [
  { value: '1', text: '公司预付' },
  { value: '0', text: '自己预付' },
];

/** Asks for the fee of a training that was approved. */
@Component({
  selector: 'page-external-train-pay',
  imports: [FORM_PARTS],
  providers: FLOW_ACTIONS,
  template: `
    <flow-frame [page]="this">
      @if (forms) {
        <flow-group title="外部培训付款申请基本信息">
          <record-rows [rows]="rows" [record]="forms" />
        </flow-group>
        <number-group [page]="this" />
      }
    </flow-frame>
  `,
})
export class externalTrainPayPage extends NonCustomFormPage<TrainingPayment> {
  private readonly modals = inject(ModalPages);

  readonly flow: FlowForm = {
    ...INBOX,
    path: 'trainpay',
    showId: 23,
    store: 'query',
    flowName: '外部培训付款',
    key: 'wformExternaTrainPayId',
    audit: 'small',
    columns: [
      'wformExternaTrainId',
      'projectName',
      'servicePeriod',
      'pay',
      'payType',
      'selectPayAim',
      'BANKNAME',
      'BANKNO',
      'remark',
      'RECORD_NUM',
      'invoice_title',
    ],
    recordNum: { member: 'recordNum', column: 'RECORD_NUM', flowId: 23 },
  };

  readonly rows: RecordRow<TrainingPayment>[] = [
    [
      '外部培训申请关联',
      'title',
      {
        column: 'wformExternaTrainId',
        kind: 'pick',
        required: true,
        pick: () => this.openSelectModal(),
      },
    ],
    ['培训项目名称', 'projectName', { column: 'projectName', required: true }],
    ['培训协议服务期限', 'servicePeriod', { column: 'servicePeriod' }],
    ['培训金额', 'pay', { column: 'pay', required: true }],
    [
      '发票抬头',
      'invoice_title',
      { column: 'invoice_title', options: INVOICE_TITLES, required: true },
    ],
    ['支付类型', 'payType', { column: 'payType', options: PAYERS, required: true }],
    ['付款对象', 'payaim', { column: 'selectPayAim' }],
    ['开户行', 'bankname', { column: 'BANKNAME' }],
    ['开户行账号', 'bankno', { column: 'BANKNO' }],
    ['信息备注', 'remark', { column: 'remark' }],
  ];

  async openSelectModal() {
    const chosen = await this.modals.open<ChosenTraining>('externalTrainDetailPage');
    if (chosen?.operation !== 'select') return;
    const { TITLE: title, WFORM_EXTERNA_TRAIN_ID: wformExternaTrainId } = chosen.selectTrainInfo;
    Object.assign(this.forms!, { title, wformExternaTrainId });
  }

  override vaildForm() {
    const selfPaid = ({ payType }: TrainingPayment) => !same(payType, '1');
    return this.check([
      ['title', '请填写外部培训申请关联!'],
      ['projectName', '请填写培训项目名称!'],
      ['pay', '您输入的培训金额!'],
      ['invoice_title', '请选择发票抬头!'],
      ['payType', '请选择支付类型!'],
      [(form) => selfPaid(form) || form.payaim, '请填写付款对象!'],
      [(form) => selfPaid(form) || form.bankname, '请填写开户行!'],
      [(form) => selfPaid(form) || form.bankno, '请填写开户行账号!'],
    ]);
  }

  /** A refusal that names a flow has saved it: another try from here would make a second one. */
  protected override async afterRefusal({ w_flow_instance_id }: SavedFlow) {
    if (w_flow_instance_id) await this.flowActions.leave('inbox', this.callback);
  }
}
