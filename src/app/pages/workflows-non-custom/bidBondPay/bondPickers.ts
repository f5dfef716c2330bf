import { Component, Directive, inject } from '@angular/core';
import { Query } from '../../../auth/transport';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { Code } from '../../../models/codes';
import { rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

/** What the lists of this form close with; a row always comes with `select`. */
export type Chosen<Row> = { operation: 'cancel' } | { operation: 'select'; data: Row };

/** Money that the bank has moved. */
export interface BankEntry {
  id: Code;
  bank: string;
  account: string;
  diary_time: string;
  /** Who got it, or who sent it. */
  real_obj: string;
  pay_money: Code;
  /** What of it belongs to nothing yet. */
  umoney: Code;
  status: string;
  description: string;
}

/** A bond for a bid whose flow has ended. */
export interface FormerBond {
  w_form_contract_id: Code;
  title: string;
  updated: string;
}

/** A list that the server gives whole, without a search. */
@Directive()
abstract class BondPicker<Row extends object> {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<Chosen<Row>>>(ModalPage);

  abstract readonly title: string;
  abstract readonly empty: string;
  /** One line for each text. */
  abstract readonly lines: RecordText<Row>[][];
  protected abstract readonly path: string;
  protected abstract query(): Query;

  readonly list = new PagedList<Row>(
    Infinity,
    async () =>
      rowsIn(
        await this.erp.getCommonUrlInfo<Row[]>(
          `/api/v1/workflow/bidbondpay/${this.path}`,
          this.query(),
        ),
      ),
    '',
  );
}

const entryLines = (money: string): RecordText<BankEntry>[][] => [
  [['开户行:', 'bank']],
  [['银行账号:', 'account']],
  [['日期:', 'diary_time']],
  [['实际付款对象:', 'real_obj']],
  [[money, 'pay_money']],
  [['未核销金额:', 'umoney']],
  [['状态:', 'status']],
  [['摘要:', 'description']],
];

@Directive()
abstract class EntryPicker extends BondPicker<BankEntry> {
  readonly path = 'journal';

  payAim = '';
  diaryId: Code = '';

  query(): Query {
    return { payAim: this.payAim, diaryId: this.diaryId };
  }
}

/** Chooses the payment with which a bond was paid. */
@Component({
  selector: 'page-query-main-diary',
  imports: [PickList, RecordLines],
  templateUrl: './bondPicker.html',
})
export class queryMainDiaryPage extends EntryPicker {
  readonly title = '支出记录';
  readonly empty = '没有给该付款对象的支出记录';
  readonly lines = entryLines('支出金额:');

  applyId: Code = 0;

  override query() {
    return { ...super.query(), applyId: this.applyId };
  }
}

/** Chooses the receipt with which money of a bond came back. */
@Component({
  selector: 'page-query-diary',
  imports: [PickList, RecordLines],
  templateUrl: './bondPicker.html',
})
export class queryDiaryPage extends EntryPicker {
  readonly title = '收入记录';
  readonly empty = '没有该付款对象退回的收入记录';
  readonly lines = entryLines('收入金额:');
}

/** Chooses the bond for the bid that a performance bond follows. */
@Component({
  selector: 'page-query-bid-bond-pay',
  imports: [PickList, RecordLines],
  templateUrl: './bondPicker.html',
})
export class queryBidBondPayPage extends BondPicker<FormerBond> {
  readonly title = '关联销售投标保证金';
  readonly empty = '该项目没有已归档的投标保证金流程';
  readonly lines: RecordText<FormerBond>[][] = [
    [['流程标题:', 'title']],
    [['归档日期:', 'updated']],
  ];
  readonly path = 'funnel';

  /** The project's number. */
  num: Code = '';

  query() {
    return { num: this.num, count: 25, posStart: 0 };
  }
}
