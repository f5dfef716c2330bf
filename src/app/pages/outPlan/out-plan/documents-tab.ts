import { Injectable, inject } from '@angular/core';
import { RecordRow } from '../../../forms/record-rows';
import { Answer } from '../../../lists/answer';
import { PagedList } from '../../../lists/paged-list';
import { RowButton } from '../../../lists/row-buttons';
import { Code, same } from '../../../models/codes';
import {
  CLOSED,
  CLOSING,
  REPAIR,
  TRANSFER,
  table,
  typeArray,
} from '../../../models/logistics/codes';
import { DeliveryDocument } from '../../../models/logistics/document';
import { came, rowsIn } from '../../../models/server-reply';
import { documentLines } from '../document-row';
import { PickLists } from '../pick-lists';
import { API, HubTab, OfDocument, chosenFrom, typed } from './hub-tab';

const ANY = '-1';
const START = {
  adOrgs: '0' as Code,
  finished: '0' as Code,
  flow: '0' as Code,
  name: '',
  type: ANY as Code,
};

const FINISHED = table([-1, '全部'], [0, '未完成-未出库'], [2, '未完成-已出库'], [1, '已完成']);
const FLOWS = table([-1, '全部'], [0, '已审核'], [2, '已关闭'], [1, '关闭中']);

const is = (type: number) => (row: DeliveryDocument) => same(row.doc_type, type);
const isOpen = ({ status }: DeliveryDocument) => !same(status, CLOSED) && !same(status, CLOSING);
const PURCHASE_RETURN = 20;

const BUTTONS: RowButton<DeliveryDocument>[] = [
  ['调度操作', 'dispatch', (row) => !is(TRANSFER)(row) && !is(PURCHASE_RETURN)(row) && isOpen(row)],
  ['公司调整', 'moveCompany', is(REPAIR)],
  ['设置主责仓库', 'setWarehouse', (row) => !is(TRANSFER)(row) && isOpen(row)],
  ['设置备注', 'describe'],
  ['同步数量', 'syncLinesCount'],
  ['单证明细', 'showLines'],
];

/** 出库任务: the documents that await to be sent. */
@Injectable()
export class DocumentsTab extends HubTab<DeliveryDocument, typeof START> {
  private readonly pickLists = inject(PickLists);

  readonly list = new PagedList(
    20,
    async (page, filter) => {
      const { adOrgs, finished, flow, name, type } = filter;
      const reply = came(
        await this.erp.getCommonUrlInfo<{
          documents?: DeliveryDocument[];
          totalCount?: number;
        }>(`${API}/getDocList`, {
          ...{ head: 1, adOrgs, finished, flow, name, usetype: 1, type },
          ...page,
        }),
      );
      return { ...reply, rows: reply.documents };
    },
    { ...START },
  );
  protected readonly key = 'n_document_id';
  readonly lines = documentLines('订单状态：');
  readonly buttons = BUTTONS;
  readonly empty = '没有符合条件的出库任务';

  /** Also for the dispatch orders. */
  readonly companies = new Answer(async () => {
    const reply = await this.erp.getCommonUrlInfo<{
      adOrgs?: { ADORGID: string; ORGNAME: string }[];
    }>(`${API}/getAdorgs`);
    return rowsIn(reply, 'adOrgs');
  });
  readonly placeholder = '单证号/项目号/CALL号';
  readonly filters: RecordRow<typeof START>[] = [
    ['公司', 'adOrgs', chosenFrom(this.companies, 'ADORGID', 'ORGNAME')],
    ['完成情况', 'finished', chosenFrom(FINISHED)],
    ['单证分类', 'type', chosenFrom(typeArray)],
    ['单证状态', 'flow', chosenFrom(FLOWS)],
    [this.placeholder, 'name', typed(this.placeholder)],
  ];

  /** Remarks that the server did not take, by the document: the next dialog starts with them. */
  private readonly unsaved = new Map<Code, { name: string; value: string }>();

  /** As it was when the user tapped it. */
  private tapped?: DeliveryDocument;

  protected readonly all = { adOrgs: '0', finished: ANY, type: ANY, flow: ANY };

  get text() {
    return this.list.filter.name;
  }
  set text(text) {
    this.list.filter.name = text;
  }

  /** The other lists follow it until the user searches, also when this one has come anew, or without it. */
  get chosen() {
    const { tapped } = this;
    const isMeant = ({ n_document_id }: DeliveryDocument) =>
      same(n_document_id, tapped?.n_document_id);
    return tapped && (this.list.rows.find(isMeant) ?? tapped);
  }

  choose(row?: DeliveryDocument) {
    this.tapped = row;
  }

  get ofChosen(): OfDocument | undefined {
    const { chosen } = this;
    return chosen && { docid: chosen.n_document_id, adOrgId: chosen.ad_org_id };
  }

  act(action: string, info: DeliveryDocument) {
    const { n_document_id: docid, doc_type: type } = info;
    if (action === 'dispatch') {
      return this.stack.push('DocDispatchPage', { info, action: 'add' });
    }
    if (action === 'showLines') return this.stack.push('DocDetailPage', { docid, type });
    if (action === 'syncLinesCount') return this.post(info, 'syncLinesCount', { docid });
    if (action === 'describe') return this.setDocDesc(info);
    if (action === 'moveCompany') return this.gotoCompanyInfo(info);
    return this.gotoDocWarehouseInfo(info);
  }

  private async gotoCompanyInfo(info: DeliveryDocument) {
    const company = await this.pickLists.company(info.n_document_id);
    if (!company) return void this.renew();
    const { name: ad_org_name, ad_org_id } = company;
    // Its warehouse stays behind.
    const without = !same(info.ad_org_id, ad_org_id) && { warehousename: '', m_warehouse_id: '' };
    this.keep(info, { ad_org_name, ad_org_id, ...without });
  }

  private async gotoDocWarehouseInfo(info: DeliveryDocument) {
    const warehouse = await this.pickLists.warehouse(info, 'changeWarehouse');
    if (!warehouse) return void this.renew();
    const { name: warehousename, m_warehouse_id } = warehouse;
    this.keep(info, { warehousename, m_warehouse_id });
  }

  private async setDocDesc(info: DeliveryDocument) {
    if (this.mustWait(info)) return;
    const field = this.unsaved.get(info.n_document_id) ?? {
      name: 'des',
      placeholder: '备注',
      value: info.description ?? '',
    };
    const typed = await this.actions.prompt('设置备注', [field], ({ des }) => {
      if (!des) return '备注不能为空';
      return des.length > 255 ? '备注长度不得大于255!' : '';
    });
    if (!typed) return;
    const { des } = typed;
    const { n_document_id: id } = info;
    this.unsaved.set(id, field);
    if (!(await this.post(info, 'setDes4DOC', { id, des }))) return;
    this.unsaved.delete(id);
    this.keep(info, { description: des });
  }
}
