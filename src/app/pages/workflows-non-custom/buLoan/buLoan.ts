import { Component, inject } from '@angular/core';
import type { AlertInput } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { INBOX } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { RecordRow } from '../../../forms/record-rows';
import { TreeLayout, decorate } from '../../../lists/tree';
import { TreeDisplayAction, TreeDisplayComponent } from '../../../lists/tree-display';
import { Query } from '../../../auth/transport';
import { Code, isThere } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { shownDate } from '../../../models/local-time';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { ModalPages } from '../../../navigation/modal-pages';
import { LoanLine, buLoanLine, outPlanLine, returnLine, sentLines } from './loan-trees';
import type { AddedProduct } from './loanProductSelect';
import type { DispatchedItem } from './productSelect';

interface Loan {
  salesOpportunity?: { funnel_name?: string };
  serviceType?: Code;
  /** The division that serves the customer. */
  bu_selected?: Code;
  cBpartnerName?: string;
  nLocationcodeName?: string;
  contact?: string;
  tel?: string;
  loanStart?: string;
  loanEnd?: string;
  /** Whole days between the two. */
  loanDay?: Code;
  dailyCost?: Code;
  address?: string;
  expectArrivalDate?: string | null;
  backgroundDes?: string;
  projectDes?: string;
  otherDes?: string;
  realLoanDay?: Code;
  realTotalCost?: Code;
  buLoanLines?: LoanLine[];
  outPlanLines?: LoanLine[];
  returnLines?: LoanLine[];
}

/** One of the lists that the server keeps: whatever is done with them is stored at once. */
interface LoanList {
  title: string;
  member: 'buLoanLines' | 'outPlanLines' | 'returnLines';
  column: string;
  /** Where it is read again. */
  query: string;
  layout: TreeLayout<LoanLine>;
  /** What its lines carry beside the server's members. */
  marks: (line: LoanLine, top: boolean) => Partial<LoanLine>;
  button?: string;
  act?: () => unknown;
  /** Said in place of lines that are still to come. */
  hint: string;
}

const DAY = { kind: 'date', from: '2016-01-01' } as const;

const API = '/api/v1/workflow/buloan';

const dayStart = (date: string | null | undefined) => (date ? `${shownDate(date)} 00:00:00` : null);

/** Borrows devices for a customer, from the application until they are back in the warehouse. */
@Component({
  selector: 'page-bu-loan',
  imports: [FORM_PARTS, IonButton, TreeDisplayComponent],
  providers: FLOW_ACTIONS,
  templateUrl: './buLoan.html',
})
export class buLoanPage extends NonCustomFormPage<Loan> {
  private readonly modals = inject(ModalPages);

  readonly flow: FlowForm = {
    ...INBOX,
    bothIds: true,
    path: 'buloan',
    showId: 46,
    store: 'query',
    flowName: '事业部借用流程',
    key: 'id',
    extra: ['shipping', 'arrival'],
  };

  readonly rows: RecordRow<Loan>[] = [
    ['商机号', ({ salesOpportunity }) => salesOpportunity?.funnel_name, { required: true }],
    ['服务名称', 'serviceType', { ...this.choice('serviceTypeList'), column: 'serviceType' }],
    ['服务事业部', 'bu_selected', { ...this.choice('departmentList'), column: 'bu' }],
    ['最终用户', 'cBpartnerName', { column: 'cBpartnerName', required: true }],
    ['项目名称', 'nLocationcodeName', { column: 'nLocationcodeName' }],
    ['客户联系人', 'contact', { column: 'contact', required: true }],
    ['联系电话', 'tel', { column: 'tel', required: true }],
    ['借用开始时间', 'loanStart', { column: 'loanStart', ...DAY, required: true }],
    ['借用结束时间', 'loanEnd', { column: 'loanEnd', ...DAY, begin: 'loanStart', required: true }],
    ['借用时长(天)', 'loanDay', { column: 'loanDay' }],
    ['借用成本(元/天)', 'dailyCost', { column: 'dailyCost' }],
    ['客户服务地址', 'address', { column: 'address' }],
    [
      '期望到货日期',
      'expectArrivalDate',
      { column: 'expectArrivalDate', ...DAY, begin: 'loanStart' },
    ],
    ['背景情况说明', 'backgroundDes', { column: 'backgroundDes', kind: 'area' }],
    ['人员安排和技术资源', 'projectDes', { column: 'projectDes', kind: 'area' }],
    ['其他特殊要求', 'otherDes', { column: 'otherDes', kind: 'area' }],
    ['实际借用时长', 'realLoanDay', { column: 'realLoanDay' }],
    ['结算借用成本', 'realTotalCost', { column: 'realTotalCost' }],
  ];

  private readonly devices: LoanList = {
    title: '借用设备',
    member: 'buLoanLines',
    column: 'doclines',
    query: 'queryBuLoanLine',
    layout: buLoanLine,
    marks: () => ({
      doclinesEdit: this.right('doclines').edit,
      deliverylinesEdit: this.right('deliverylines').edit,
    }),
    button: '新增',
    act: () => this.findLoanProduct(),
    hint: '还没有借用设备，请点“新增”',
  };
  private readonly dispatched: LoanList = {
    title: '出库调度',
    member: 'outPlanLines',
    column: 'deliverylines',
    query: 'queryOutPlanLines',
    layout: outPlanLine,
    // What is built into an item comes and goes with it.
    marks: ({ status }, top) => ({
      statusStr: String(status).trim() === '0' ? '待出库' : '已出库',
      deliverylinesEdit: top && this.right('deliverylines').edit,
      returnlinesEdit: top && this.right('returnlines').edit,
    }),
    hint: '还没有调度，请在借用设备中点“调度”',
  };
  private readonly returned: LoanList = {
    title: '设备归还',
    member: 'returnLines',
    column: 'returnlines',
    query: 'queryReturnlines',
    layout: returnLine,
    marks: () => ({ returnlinesEdit: this.right('returnlines').edit }),
    button: '返还',
    act: () => this.doReturn(),
    hint: '设备还没有归还，请点“返还”',
  };
  readonly lists = [this.devices, this.dispatched, this.returned];

  private readonly quantity: AlertInput = {
    name: 'loan_num',
    type: 'number',
    placeholder: '借用数量',
  };

  protected override afterLoad() {
    for (const list of this.lists) this.show(list, this.linesOf(list));
  }

  /** The lists are stored already, but nobody finds those of a loan that was never saved. */
  protected override get filledIn() {
    const { buLoanLines, outPlanLines, returnLines, ...header } = this.forms!;
    return this.id ? header : this.forms;
  }

  linesOf({ member }: LoanList) {
    return linesOf(this.forms![member]);
  }

  /** As long as one of the two dates is missing, the days stay as they are. */
  changeLoan(changed: keyof Loan) {
    const { loanStart, loanEnd } = this.forms!;
    if (!['loanStart', 'loanEnd'].includes(changed) || !loanStart || !loanEnd) return;
    const length = Date.parse(shownDate(loanEnd)) - Date.parse(shownDate(loanStart));
    this.forms!.loanDay = Math.abs(length) / 86400000;
  }

  async setTreeAction({ action, group }: TreeDisplayAction<LoanLine>) {
    const { id = '', mProductId, n_outplan_line_id = '' } = group;
    if (action === 'addLoan') await this.findLoanProduct(id);
    if (action === 'changeNum') await this.changeNum(group);
    if (action === 'deleteLoan')
      await this.write(this.devices, 'remove-line', { id }, '确认删除？');
    if (action === 'diapatch') {
      const inputs = { buline_id: id, mProductId, instance_id: this.pid };
      const closed = await this.modals.open<DispatchedItem>('productSelectPage', inputs);
      if (closed) await this.reload(this.dispatched);
    }
    if (action === 'diapatchCancel') {
      const query = { id: n_outplan_line_id };
      await this.write(this.dispatched, 'removeOutplanline', query, '确认取消调度？');
    }
  }

  /** Whatever the page closes with, its answer may have got lost. */
  private async findLoanProduct(parent_id: Code = 0) {
    const inputs = { parent_id, loan_id: this.pid };
    const closed = await this.modals.open<AddedProduct>('loanProductSelectPage', inputs);
    if (closed) await this.reload(this.devices);
  }

  /** The devices tell how many of them are back. */
  private async doReturn() {
    if (await this.write(this.returned, 'doReturn', { id: this.pid }, '确认返还？'))
      await this.reload(this.devices);
  }

  /** The server takes a whole row of its own table. */
  private async changeNum({ id = '', parentId = '', ...line }: LoanLine) {
    this.quantity.value = '';
    const typed = await this.flowActions.prompt('修改借用数量', [this.quantity], ({ loan_num }) =>
      loan_num ? '' : '请输入借用数量',
    );
    if (!typed) return;
    const row = {
      '!nativeeditor_status': 'updated',
      c0: line.product_name ?? '',
      c1: line.product_description ?? '',
      c2: typed['loan_num'],
      c3: line.deliveryQty ?? '',
      c4: line.returnQty ?? '',
      c5: '',
      gr_id: id,
      gr_pid: parentId,
    };
    const cells = Object.entries(row).map(([name, value]) => [`${id}_${name}`, value]);
    await this.write(this.devices, 'update-num', { ...Object.fromEntries(cells), ids: id });
  }

  /** Reads the list again also after a refusal, or without an answer: it may be done already. True when it was sent. */
  private async write(list: LoanList, path: string, query: Query, question = '') {
    if (question && !(await this.flowActions.confirm(question))) return false;
    await this.flowActions.send(() =>
      this.erp.postCommonUrlInfo<ServerReply>(`${API}/${path}`, '', query),
    );
    await this.reload(list);
    return true;
  }

  private async reload(list: LoanList) {
    const lines = await this.flowActions.once(
      async () =>
        rowsIn(
          await this.erp.getCommonUrlInfo<LoanLine[]>(`${API}/${list.query}`, { id: this.pid }),
        ),
      () => this.flowActions.toast(`${list.title}刷新失败`),
    );
    if (lines) this.show(list, lines);
  }

  private show({ member, layout, marks }: LoanList, lines: LoanLine[]) {
    this.forms![member] = decorate(lines, layout, marks);
  }

  override vaildForm() {
    return this.check([
      [({ salesOpportunity }) => salesOpportunity?.funnel_name, '请填写商机号!'],
      [({ serviceType }) => isThere(serviceType), '请选择服务名称!'],
      [({ bu_selected }) => isThere(bu_selected), '请选择服务事业部!'],
      ['cBpartnerName', '请填写最终客户!', '', '最终用户'],
      ['contact', '请填写客户联系人!'],
      ['tel', '请填写联系电话!'],
      ['loanStart', '请选择借用开始时间！'],
      ['loanEnd', '请选择借用结束时间！'],
      [
        ({ loanStart, loanEnd }) => shownDate(loanStart) < shownDate(loanEnd),
        '借用结束必须大于借用开始时间!',
      ],
      [({ buLoanLines }) => linesOf(buLoanLines).length, '请增加借用设备!'],
    ]);
  }

  /** Only the applicant's first node has a history of one entry. */
  protected override beforeOpinion() {
    const history = this.instance?.['wFlowNoteoperList'] as object[] | undefined;
    return history?.length !== 1 || this.vaildForm();
  }

  protected override async beforeSend(oper: number | 'save') {
    if (oper === 'save') return true;
    const node = this.instance?.['note_name'];
    // A colleague, or a request without an answer, may have filled the list.
    const needed = { 仓库调度: this.dispatched, 申请人知晓并返还: this.returned }[String(node)];
    if (needed && !this.linesOf(needed).length) await this.reload(needed);
    return this.check([
      [
        ({ outPlanLines }) => node !== '仓库调度' || linesOf(outPlanLines).length,
        '未进行调度操作！',
      ],
      [
        ({ returnLines }) => node !== '申请人知晓并返还' || linesOf(returnLines).length,
        '未进行返还操作！',
      ],
    ]);
  }

  protected override getFormParam() {
    const { loanStart, loanEnd, expectArrivalDate } = this.forms!;
    const lists = this.lists.map((list) => [
      list.member,
      sentLines(this.linesOf(list), list.layout),
    ]);
    return {
      ...super.getFormParam(),
      ...Object.fromEntries(lists),
      id: this.pid && Number(this.pid),
      loanStart: dayStart(loanStart),
      loanEnd: dayStart(loanEnd),
      expectArrivalDate: dayStart(expectArrivalDate),
    };
  }

  private choice(list: string) {
    return { options: () => this.options(list), textKey: 'name', required: true };
  }
}
