import { Component, OnInit, inject } from '@angular/core';
import { SHOWN } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { INBOX } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { LineList } from '../../../forms/line-list';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { PayeeRows } from '../../../forms/payee-rows';
import { sumOf } from '../../../forms/workflow-instance/line-sums';
import { ListAnswer } from '../../../lists/answer';
import { Code, isThere, nameOf, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ModalPages } from '../../../navigation/modal-pages';
import { MoneyPipe } from '../../../pipes/money';
import type { ChosenPayee } from './payAimSelect';
import type { ShareLine } from './shareDetail';

interface SharedPayment {
  payWay?: Code;
  payDate?: string;
  invoiceDelivery?: Code;
  /** Only payments of earlier years have it here; since then, each line has its own. */
  costType?: Code;
  invoice_title?: Code;
  paySum?: number | string;
  /** "1": the applicant gets the money. */
  is_personal?: Code;
  payaim?: string;
  bankname?: string;
  bankno?: string;
  remark?: string;
  record_num?: string | null;
  wFormSharePayAppDeList?: ShareLine[];
}

interface Option {
  value: Code;
  name: string;
}

/** Pays a cost that several divisions bear. */
@Component({
  selector: 'page-share-pay',
  imports: [FORM_PARTS, LineList, MoneyPipe, PayeeRows],
  providers: FLOW_ACTIONS,
  templateUrl: './sharePay.html',
})
export class sharePayPage extends NonCustomFormPage<SharedPayment> implements OnInit {
  private readonly modals = inject(ModalPages);

  readonly flow: FlowForm = {
    ...INBOX,
    path: 'sharepayapp',
    showId: 21,
    store: 'body',
    flowName: '公摊&分摊费用付款申请',
    key: 'wformSharePayappId',
    audit: 'small',
    lockable: true,
    recordNum: { member: 'record_num', column: 'RECORD_NUM_NOW', path: 'queryRECORD_NUMByID' },
  };

  readonly payWayOption = this.optionsAt('queryPayWay');
  readonly invoiceDeliveryOption = this.optionsAt('queryInvoiceDelivery');
  readonly costTypeOption = this.optionsAt('queryCostType');
  readonly costTypeDetailOption = this.optionsAt('queryCostTypeDetail');
  readonly divisionsOption = this.optionsAt('queryDivisions');
  readonly invoiceTitles = [
    { value: '0', text: 'Ravaz总部' },
    { value: '1', text: '分公司' },
  ];
  /** One cost type for all lines. It stays so as long as the page is open, whatever is chosen. */
  isOldFlow = false;

  override async ngOnInit() {
    const loaded = super.ngOnInit();
    void this.payWayOption.ask();
    void this.invoiceDeliveryOption.ask();
    void this.costTypeOption.ask();
    void this.costTypeDetailOption.ask();
    void this.divisionsOption.ask();
    await loaded;
  }

  protected override afterLoad() {
    this.isOldFlow = isThere(this.forms?.costType);
  }

  get isPersonal() {
    return same(this.forms?.is_personal, '1');
  }

  /** The applicant needs no choosing. */
  get payeeRight() {
    return this.isPersonal ? SHOWN : this.right();
  }

  payPersonally(is_personal: unknown) {
    const personal = same(is_personal, '1');
    Object.assign(this.forms!, {
      is_personal,
      payaim: personal ? this.instance?.proposername : '',
      ...(personal && { bankname: '', bankno: '' }),
    });
  }

  async choosePayee() {
    const chosen = await this.modals.open<ChosenPayee>('payAimSelectPage');
    if (chosen?.operation !== 'select') return;
    const { name, openingbank, cardno } = chosen.selectPayAimInfo;
    Object.assign(this.forms!, { payaim: name, bankname: openingbank, bankno: cardno });
  }

  titleOf({ costType, divisionId }: ShareLine) {
    const type = nameOf(costType, this.costTypeDetailOption.value, 'value', 'name');
    return `${type} ${nameOf(divisionId, this.divisionsOption.value, 'value', 'name')}`;
  }

  async addDetailModal(index: number) {
    const { costTypeDetailOption, divisionsOption, isOldFlow } = this;
    const changed = await this.flowActions.editLine(
      'shareDetailPage',
      this.forms!,
      'wFormSharePayAppDeList',
      index,
      { divisionId: '', pay: '', remark: '' },
      { costTypeDetailOption, divisionsOption, isOldFlow },
    );
    if (changed) this.calcSum();
  }

  deleteLine(index: number) {
    this.forms!.wFormSharePayAppDeList!.splice(index, 1);
    this.calcSum();
  }

  private calcSum() {
    this.forms!.paySum = sumOf(linesOf(this.forms!.wFormSharePayAppDeList), 'pay');
  }

  override vaildForm() {
    const { isOldFlow, isPersonal } = this;
    return this.check([
      [({ payWay }) => isThere(payWay), '请选择付款方式!'],
      ['payDate', '请选择付款日期!'],
      [({ invoiceDelivery }) => isThere(invoiceDelivery), '请选择发票提供情况!'],
      [({ costType }) => !isOldFlow || isThere(costType), '请选择费用类型!'],
      [({ invoice_title }) => isThere(invoice_title), '请选择发票抬头!'],
      ['payaim', '请选择付款对象!'],
      ['remark', '请填写付款说明!'],
      [({ bankname }) => isPersonal || bankname, '请填写开户行!'],
      [({ bankno }) => isPersonal || bankno, '请填写开户行账号!'],
      [({ wFormSharePayAppDeList }) => wFormSharePayAppDeList?.length, '请增加报销明细信息!'],
    ]);
  }

  protected override getFormParam() {
    return { ...super.getFormParam(), is_personal: this.isPersonal ? '1' : '0' };
  }

  private optionsAt(name: string) {
    return new ListAnswer(() =>
      this.erp.getCommonUrlInfo<Option[]>(`/api/v1/workflow/sharepayapp/${name}`),
    );
  }
}
