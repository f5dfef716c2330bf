import { Injectable, inject } from '@angular/core';
import { RecordRow } from '../../../forms/record-rows';
import { PagedList } from '../../../lists/paged-list';
import { RecordText, bracketed } from '../../../lists/record-lines';
import { RowButton } from '../../../lists/row-buttons';
import { Code, nameOf, same } from '../../../models/codes';
import { table } from '../../../models/logistics/codes';
import { OutPlan } from '../../../models/logistics/dispatch';
import { ValueName } from '../../../models/products/product';
import { came } from '../../../models/server-reply';
import { DocumentsTab } from './documents-tab';
import { API, FollowingTab, OfDocument, chosenFrom, typed } from './hub-tab';

const START = { adOrgs2: '0' as Code, status: '0' as Code, planNo: '', pairNo: '', sn: '' };

type Filter = typeof START & { of?: OfDocument };

/** Names of codes that come with every page of rows. */
interface Names {
  status?: ValueName[];
  status2?: ValueName[];
  doc_type?: ValueName[];
}

const STATES = table(
  [-1, '全部'],
  [0, '草稿'],
  [1, '已提交'],
  [2, '已审核-未完成'],
  [3, '已审核-已完成'],
  [4, '已退回'],
);

const isDraft = ({ status }: OutPlan) => same(status, 0) || same(status, 4);

const BUTTONS: RowButton<OutPlan>[] = [
  ['修改', 'modify', isDraft],
  ['删除', 'delete', isDraft],
  ['提交', 'submit', isDraft],
  ['审核', 'review', ({ status }) => same(status, 1)],
  ['取消审核', 'withdraw', ({ status }) => same(status, 2)],
  ['查看', 'view'],
  ['调度明细', 'lines'],
];

/** 调度管理: the dispatch orders. */
@Injectable()
export class PlansTab extends FollowingTab<OutPlan, Filter> {
  readonly list: PagedList<OutPlan, Filter, Names> = new PagedList<OutPlan, Filter, Names>(
    20,
    async (page, { adOrgs2: adorgId, status: sta, planNo: name, pairNo: doc, sn, of }) => {
      const filter = of ? { docid: of.docid } : { adorgId, name, doc, sn, sta };
      const reply = came(
        await this.erp.getCommonUrlInfo<Names & { result?: OutPlan[]; totalCount?: number }>(
          `${API}/getOutPlans`,
          { head: 1, ...filter, ...page },
        ),
      );
      return { ...reply, rows: reply.result };
    },
    { ...START },
  );
  protected readonly key = 'n_outplan_id';
  readonly lines: RecordText<OutPlan>[][] = [
    [
      ['', 'name', 'red'],
      ['', ({ doc_type }) => `(${this.named('doc_type', doc_type)})`],
      ['', bracketed('n_document_name', '单证号:')],
      ['', bracketed('ad_org_name')],
    ],
    [
      ['单据状态：', ({ status }) => this.named('status', status)],
      ['调度状态：', ({ status }) => this.named('status2', status)],
      ['备注：', 'description'],
    ],
    [
      ['申请人:', 'requestedby_name'],
      ['申请时间:', 'requested'],
    ],
    [
      ['审核人:', 'reviewedby_name'],
      ['审核时间:', 'reviewed'],
      ['审核意见:', 'reviewresult'],
    ],
    [
      ['制单人:', 'createdby_name'],
      ['制单时间:', 'created'],
    ],
  ];
  readonly buttons = BUTTONS;
  readonly empty = '没有符合条件的调度单';

  readonly placeholder = '调度单号';
  readonly filters: RecordRow<Filter>[] = [
    ['公司', 'adOrgs2', chosenFrom(inject(DocumentsTab).companies, 'ADORGID', 'ORGNAME')],
    ['状态', 'status', chosenFrom(STATES)],
    ['调度单号', 'planNo', typed('调度单号')],
    ['单证号', 'pairNo', typed('单证号')],
    ['备件序列号', 'sn', typed('备件序列号')],
  ];

  protected readonly all = { adOrgs2: '0', status: '-1', pairNo: '', sn: '' };

  get text() {
    return this.list.filter.planNo;
  }
  set text(text) {
    this.list.filter.planNo = text;
  }

  act(action: string, info: OutPlan) {
    const { n_outplan_id, n_document_id, status } = info;
    if (action === 'lines') {
      return this.stack.push('OutPlanLinePage', { n_outplan_id, status, n_document_id });
    }
    if (action === 'delete') return this.delete(info);
    if (action === 'submit') return this.commit(info, 1, '确认提交当前调度单?');
    if (action === 'withdraw') return this.commit(info, 4, '确认取消审核?');
    if (action === 'review') return this.review(info);
    return this.stack.push('DocDispatchPage', {
      info,
      action: action === 'modify' ? 'modify' : 'view',
    });
  }

  private async delete(info: OutPlan) {
    const { n_outplan_id: id } = info;
    const deleted = await this.post(info, 'delOutPlan', { id }, '确认删除当前调度单?');
    if (deleted) void this.list.reload();
  }

  private async commit(info: OutPlan, status: number, question: string) {
    const { n_outplan_id: id, ad_org_id: adOrgId = '' } = info;
    const done = await this.post(info, 'commitOutPlan', { id, status, adOrgId }, question);
    if (done) this.keep(info, { status });
  }

  private async review(info: OutPlan) {
    const { n_outplan_id, ad_org_id } = info;
    const inputs = { n_outplan_id, ad_org_id };
    const result = await this.modals.open<{ status?: Code }>('OutPlanReviewPage', inputs);
    if (result?.status) this.keep(info, { status: result.status });
    else if (result) await this.renew();
  }

  private named(table: keyof Names, code: unknown) {
    return nameOf(code, this.list.reply?.[table], 'value', 'name');
  }
}
