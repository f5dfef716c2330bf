import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { SHOWN } from '../../../forms/field-row';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { APPROVE, BACK, STAY, bondLink } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { LineList } from '../../../forms/line-list';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { PayeeRows, payeeOf } from '../../../forms/payee-rows';
import { beginsWithAmount, compareAmounts, exactSum } from '../../../models/amounts';
import { Code, isOn, nameOf, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { shownDate } from '../../../models/local-time';
import { ServerReply } from '../../../models/server-reply';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageStack } from '../../../navigation/page-stack';
import { MoneyPipe } from '../../../pipes/money';
import type { BankEntry, Chosen, FormerBond } from './bondPickers';
import type { BidBondRepaymentLine } from './detail';
import type { PayeeAccount } from './queryPayAim';
import type { BondOpportunity, BondProject, ChosenPurpose } from './queryProject';

interface BidBond {
  wformBidBondPayId?: Code;
  /** 1: for a sales opportunity, otherwise for a project. */
  type?: Code;
  /** A project's number, or an opportunity's id. */
  projectNum?: Code;
  /** The same as the server keeps it. */
  projcetNum?: Code;
  projectId?: Code;
  projectName?: string;
  oldCbPartnerName?: string;
  oldCbPartnerId?: Code;
  payType?: Code;
  payments?: Code;
  bidBondType?: Code;
  costSum?: Code;
  /** The bond for the bid that this one follows, and what its flow is called. */
  relateId?: Code;
  title?: string;
  wflowTitle?: string;
  payDate?: string;
  takeBack?: string;
  isPersonal?: string;
  payAim?: string;
  cbPartnerId?: Code | null;
  cbankeListId?: Code | null;
  bankName?: string;
  bankNo?: string;
  payDescription?: string;
  isPay?: Code | null;
  realPayDate?: string;
  payAmount?: Code;
  /** The entry of the bank's journal with which it was paid. */
  diaryId?: Code;
  /** How the bid went. */
  assistant?: Code;
  /** "0": winning costs a fee. */
  serviceFee?: Code;
  amount?: Code;
  recordNum?: string;
  wFormBidBondPayDes?: BidBondRepaymentLine[];
}

interface LinkedBond {
  /** There when the linked flow waits to be submitted. */
  taskId?: Code;
  msg?: ServerReply;
}

const API = '/api/v1/workflow/bidbondpay';
const PERFORMANCE = 2;
const TOO_MUCH = '付款金额大于投标保证金的需回款金额，是否确定提交？请谨慎操作！';

/** Some addresses of this form refuse with "0", and take everything else for done. */
const notRefused = { judge: ({ result }: ServerReply) => !same(result, 0) };

/** Pays a bond for a bid or a contract, until all of its money is back. */
@Component({
  selector: 'page-bid-bond-pay',
  imports: [FORM_PARTS, IonButton, LineList, MoneyPipe, PayeeRows],
  providers: FLOW_ACTIONS,
  templateUrl: './bidBondPay.html',
})
export class bidBondPayPage extends NonCustomFormPage<BidBond> {
  private readonly modals = inject(ModalPages);
  private readonly stack = inject(PageStack);
  readonly day = shownDate;

  readonly flow: FlowForm = {
    ...STAY,
    path: 'bidbondpay',
    showId: 26,
    store: 'query',
    flowName: '保证证流程',
    key: 'wformBidBondPayId',
    latePid: true,
    emptied: bondLink,
    recordNum: { member: 'recordNum', column: 'RECORD_NUM', flowId: 26, optional: true },
  };

  readonly isPayOptions = [
    { value: '0', text: '需要' },
    { value: '1', text: '转投标保证金' },
  ];
  readonly assistantOptions = [
    { value: '0', text: '中标' },
    { value: '1', text: '失标' },
  ];

  get projectNum_label() {
    return same(this.forms?.type, 1) ? '商机号' : '项目号';
  }

  get projectRight() {
    return isOn(this.instinceInfo?.disableFlg) ? SHOWN : this.shown('projectNum');
  }

  get isShowOppo() {
    return same(this.forms?.type, 1) && !same(this.forms?.projectId, 0);
  }

  get isPersonal() {
    return this.forms?.isPersonal === 'Y';
  }

  /** Whoever has something to decide may correct what has come back. */
  get isPending() {
    return this.actions.length > 0;
  }

  get total() {
    return exactSum(linesOf(this.forms?.wFormBidBondPayDes), 'amount');
  }

  async openSelectModal() {
    const chosen = await this.modals.open<ChosenPurpose>('queryProjectPage');
    if (chosen?.operation !== 'select') return;
    if (chosen.type === '0') this.takeOpportunity(chosen.data);
    else this.takeProject(chosen.data);
  }

  private takeOpportunity({ id, name, c_bpartner_id }: BondOpportunity) {
    this.forgetLinkUnless(id);
    Object.assign(this.forms!, {
      type: 1,
      projectNum: id,
      projectId: id,
      projectName: '',
      oldCbPartnerName: name,
      oldCbPartnerId: c_bpartner_id,
    });
  }

  /** The money of another payee must not go to the account of the one before. */
  private takeProject({ id, contractNum, projectName, bpartnerName, cbankeListId }: BondProject) {
    const isOther = this.forms!.payAim !== bpartnerName;
    this.forgetLinkUnless(contractNum);
    Object.assign(this.forms!, {
      type: 0,
      projectNum: contractNum,
      projectId: id,
      projectName,
      oldCbPartnerName: bpartnerName,
      oldCbPartnerId: cbankeListId,
      payAim: bpartnerName,
      cbPartnerId: cbankeListId,
      ...(isOther && { isPersonal: 'N', bankName: '', bankNo: '', cbankeListId: null }),
    });
  }

  /** The linked bond is one of the same project. */
  private forgetLinkUnless(projectNum: unknown) {
    if (same(projectNum, this.forms!.projectNum)) return;
    Object.assign(this.forms!, { relateId: '', title: '', wflowTitle: '' });
  }

  viewOppoApply() {
    // Opened like a flow, though the page asks for the first two only.
    const inputs = {
      id: this.forms!.projectId,
      title: '销售机会信息',
      type: 1,
      url: '',
      status: 'closed',
    };
    void this.stack.push('selectOppoPage', inputs);
  }

  bidBondTypeChange(bidBondType: unknown) {
    Object.assign(this.forms!, {
      bidBondType,
      ...(!same(bidBondType, PERFORMANCE) && { relateId: '', title: '' }),
    });
  }

  async openSelectBidBondPay() {
    const { bidBondType, projectNum: num } = this.forms!;
    if (!same(bidBondType, PERFORMANCE)) {
      this.flowActions.alert('保证金类型为”履约保证金”时,才可选择');
      return;
    }
    const chosen = await this.modals.open<Chosen<FormerBond>>('queryBidBondPayPage', { num });
    if (chosen?.operation !== 'select') return;
    const { w_form_contract_id: relateId, title } = chosen.data;
    Object.assign(this.forms!, { relateId, title });
  }

  toggleIsPerson(isPersonal: unknown) {
    Object.assign(this.forms!, payeeOf(isPersonal, this.instance?.proposername));
  }

  /** An account belongs to a customer: the payee is no person any more. */
  async openPayAim() {
    const chosen = await this.modals.open<Chosen<PayeeAccount>>('queryPayAimPage');
    if (chosen?.operation !== 'select') return;
    const { id, name2, openingbank, cardno, cbanklistid } = chosen.data;
    Object.assign(this.forms!, {
      cbankeListId: cbanklistid,
      cbPartnerId: id,
      payAim: name2,
      isPersonal: 'N',
      bankName: openingbank,
      bankNo: cardno,
    });
  }

  async openDiaryInfoMain() {
    const { payAim, diaryId, costSum } = this.forms!;
    const inputs = { payAim, diaryId, applyId: 0 };
    const chosen = await this.modals.open<Chosen<BankEntry>>('queryMainDiaryPage', inputs);
    if (chosen?.operation !== 'select') return;
    const { id, diary_time, pay_money } = chosen.data;
    Object.assign(this.forms!, {
      diaryId: id,
      realPayDate: diary_time,
      payAmount: compareAmounts(pay_money, costSum) < 0 ? pay_money : costSum,
    });
  }

  typeOf({ payment }: BidBondRepaymentLine) {
    return nameOf(payment, this.options('collectionsTypes'), 'value', 'name');
  }

  async addDetailModal(index: number) {
    const { payAim, costSum, amount: selectAmount, wFormBidBondPayDes } = this.forms!;
    const collectionsTypes = this.options('collectionsTypes');
    const inputs = { collectionsTypes, payAim, wFormBidBondPayDes, costSum, selectAmount };
    await this.flowActions.editLine(
      'detailPage',
      this.forms!,
      'wFormBidBondPayDes',
      index,
      { payDate: '', amount: '', diaryId: '', payment: '1', remark: '', wformBidBondPayDeId: '' },
      inputs,
    );
  }

  deleteLine(index: number) {
    this.forms!.wFormBidBondPayDes!.splice(index, 1);
  }

  override vaildForm() {
    const { isPersonal } = this;
    return this.check([
      ['projectNum', '请选择项目号!', '', '项目号 商机号'],
      ['payType', '请选择付款方式!'],
      ['payments', '请选择付款机构!'],
      ['bidBondType', '请选择保证金类型'],
      ['payDate', '请选择最迟付款日期'],
      ['takeBack', '请选择预计收回日期'],
      ['payAim', '请选择付款对象'],
      [({ bankName }) => isPersonal || bankName, '请填写开户行!'],
      [({ bankNo }) => isPersonal || bankNo, '请填写开户行账号!'],
      ['payDescription', '请填付款缘由描述,请注明涉及到的具体项目名称及项目号'],
      // A typed "0" is an amount; the number 0 is how a server writes that there is none.
      [({ payAmount }) => payAmount && beginsWithAmount(payAmount), '付款金额不能空', 'payAmount'],
      ['realPayDate', '付款日期不能空', 'realPayDate'],
      ['assistant', '请选择投标结果', 'assistant'],
      ['serviceFee', '请选择是否有中标服务费', 'serviceFee'],
    ]);
  }

  /** Before its money is confirmed, all of it has to be back. */
  protected override beforeOpinion(oper: number) {
    if (!super.beforeOpinion(oper)) return false;
    const isBack =
      oper !== APPROVE ||
      this.instinceInfo?.['note_name'] !== '回款确认' ||
      !compareAmounts(this.total, this.forms!.costSum);
    if (!isBack) this.flowActions.alert('申请金额必须等于回款金额!');
    return isBack;
  }

  protected override async beforeSend(oper: number | 'save') {
    const node = this.instinceInfo?.nodename;
    if (node === '回款确认' && (oper === APPROVE || oper === BACK)) return this.confirmMoney();
    if (node === '各地财务复审' && oper === APPROVE) return this.registerNumber();
    return true;
  }

  private async confirmMoney() {
    const { payAmount, costSum, bidBondType, isPay, projcetNum = '', relateId } = this.forms!;
    if (compareAmounts(payAmount, costSum)) {
      this.flowActions.alert('付款金额必须等于申请金额!');
      return false;
    }
    if (!same(bidBondType, PERFORMANCE) || isPay === undefined || same(isPay, 1)) return true;
    const checked = await this.flowActions.send(
      () =>
        this.erp.getCommonUrlInfo<ServerReply>(`${API}/check`, {
          projcetNum,
          trRemTotal: this.total,
        }),
      { ...notRefused, failed: '提交失败', as: { failed: 'toast' } },
    );
    if (!checked) return false;
    if (!relateId) await this.moveLinkedBond();
    return true;
  }

  /** The project's bond for the bid can become this one. Whatever comes of it, this one is sent. */
  private async moveLinkedBond() {
    const { relateId, payAmount } = this.instinceInfo as { relateId?: Code; payAmount?: Code };
    const bond = { relateId: relateId ?? '', payAmount: payAmount ?? '' };
    const failed = { failed: '关联的投标保证金处理失败', as: { failed: 'toast' } } as const;
    const linked = await this.flowActions.once(
      () => this.erp.postCommonUrlInfo<LinkedBond>(`${API}/queryWformContractInfo`, bond),
      () => this.flowActions.toast(failed.failed),
    );
    const result = Number(linked?.msg?.result ?? NaN);
    const waits = !!linked?.taskId;
    if (![-1, 0, 1].includes(result) || (result === 1 && !waits)) return;
    if (result === -1 && !(await this.flowActions.confirm(TOO_MUCH, TOO_MUCH))) return;
    const saved = await this.flowActions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(`${API}/save2`, bond),
      { ...notRefused, ...failed },
    );
    if (!saved || !result || !waits) return;
    await this.flowActions.send(
      () => this.erp.getCommonUrlInfo<ServerReply>(`${API}/submit2`, bond),
      { ...notRefused, ...failed },
    );
  }

  /** The number must be free, and then it is this record's. */
  private async registerNumber() {
    const { recordNum, wformBidBondPayId = '' } = this.forms!;
    if (!this.check([['recordNum', '请点击按钮生成报销单号']])) return false;
    const taken = await this.flowActions.once(
      () =>
        this.erp.getCommonUrlInfo<ServerReply>(`${API}/getCount`, {
          RecordVal: recordNum,
          tableIdVal: wformBidBondPayId,
        }),
      () => undefined,
    );
    if (same(taken?.message, -1)) this.flowActions.alert('抱歉,验证失败！');
    else if (taken && !same(taken.message, 0)) {
      this.flowActions.alert('已存在该报销单号，请重新点击生成按钮');
      return false;
    }
    const registered = await this.flowActions.send(
      () =>
        this.erp.postCommonUrlInfo<ServerReply>(`${API}/createNum`, {
          // The server reads the flow's own id here.
          W_FLOW_DEFINITE_ID: this.id,
          RECORD_NUM: recordNum,
          PID: wformBidBondPayId,
        }),
      { ...notRefused, failed: '提交失败', as: { failed: 'toast' } },
    );
    return !!registered;
  }
}
