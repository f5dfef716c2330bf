import { Injectable, inject } from '@angular/core';
import { RecordRow } from '../../../forms/record-rows';
import { Answer } from '../../../lists/answer';
import { PagedList } from '../../../lists/paged-list';
import { RecordText, bracketed } from '../../../lists/record-lines';
import { RowButton } from '../../../lists/row-buttons';
import { Code, same } from '../../../models/codes';
import {
  REPAIR,
  codeName,
  deliveryDocTypeArray,
  deliveryStatusArray,
  stateColour,
  table,
} from '../../../models/logistics/codes';
import { InOut, InOutLine } from '../../../models/logistics/slip';
import { Refusal, ServerReply, came, refusalIn, rowsIn } from '../../../models/server-reply';
import { Messages } from '../../../navigation/messages';
import { PageCall } from '../../../navigation/page-registry';
import { API, FollowingTab, OfDocument, chosenFrom, typed } from './hub-tab';

const START = { status3: '0' as Code, documentNo: '', pairNo3: '', sn3: '' };

type Filter = typeof START & { of?: OfDocument };

/** In charge of a repair, with the numbers under which they can be reached. */
interface Engineer extends ServerReply {
  name?: string | null;
  moble1?: string | null;
  moble2?: string | null;
}

const STATES = table([0, '未发货'], [1, '已发货'], [3, '已取消'], [2, '全部']);

const isDraft = ({ status }: InOut) => same(status, 0);
const isOut = ({ status }: InOut) => same(status, 2);

const BUTTONS: RowButton<InOut>[] = [
  ['修改', 'modify', isDraft],
  ['删除', 'delete', isDraft],
  ['完成出库', 'complete', isDraft],
  ['取消出库', 'cancel', (slip) => !isDraft(slip) && !same(slip.status, 4)],
  ['查看', 'view'],
  ['主责工程师', 'engineer', ({ docType }) => same(docType, REPAIR)],
  ['出库明细', 'lines'],
];

const LINES: RecordText<InOut>[][] = [
  [
    ['', 'name', 'red'],
    [
      '',
      ({ status }) => `(${codeName(deliveryStatusArray, status)})`,
      ({ status }) => stateColour(status),
    ],
    ['', bracketed('n_document_name', '单证号')],
  ],
  [
    ['出库人：', 'operatedbyname'],
    ['出库时间：', 'operated'],
  ],
  [
    ['出库库房：', 'm_warehouse_name'],
    ['接收库房:', 'peer_warehouse_name'],
    ['出库类型:', ({ docType }) => codeName(deliveryDocTypeArray, docType)],
  ],
  [
    ['制单人:', 'createdbyname'],
    ['制单时间:', 'created'],
  ],
  [['备注:', 'description']],
];

/** 出库一览: the outbound slips. */
@Injectable()
export class SlipsTab extends FollowingTab<InOut, Filter> {
  private readonly messages = inject(Messages);

  /**
   * Whoever may send parcels is asked for them when a slip is completed. The answer is two marks, as in "Y/N": both
   * have to be there.
   */
  readonly shipPower = new Answer(async () => {
    const path = `${API}/getAccessbyCode`;
    const { result } = came(
      await this.erp.getCommonUrlInfo<{ result?: unknown }>(path, { code: '25.29' }),
    );
    const [first, second] = String(result).split('/');
    return first === 'Y' && second === 'Y';
  });

  readonly list = new PagedList<InOut, Filter>(
    20,
    async (page, { documentNo, sn3: sn, pairNo3: pno, status3: MAS, of }) => {
      const filter = of
        ? { searchContent: 'inout', MAS: -1, GRIDID: 400501, ...of }
        : { searchContent: 'inout', GRIDID: 400501, du: 0, documentNo, sn, pno, MAS };
      const reply = came(
        await this.erp.getCommonUrlInfo<{ list?: InOut[]; totalCount?: number }>(
          `${API}/searchList`,
          { ...filter, ...page },
        ),
      );
      return { ...reply, rows: reply.list };
    },
    { ...START },
    () => void this.goOn(),
  );
  /** Slips that were completed without an answer: the list tells whether they are out. */
  private readonly unheard = new Set<string>();
  protected readonly key = 'nInoutId';
  readonly lines = LINES;
  readonly buttons = BUTTONS;
  readonly empty = '没有符合条件的出库单';

  readonly placeholder = '出库单号';
  readonly filters: RecordRow<Filter>[] = [
    ['单证状态', 'status3', chosenFrom(STATES)],
    ['出库单号', 'documentNo', typed('出库单号')],
    ['单证号', 'pairNo3', typed('单证号')],
    ['备件序列号', 'sn3', typed('备件序列号')],
  ];

  protected readonly all = { status3: '2', pairNo3: '', sn3: '' };

  get text() {
    return this.list.filter.documentNo;
  }
  set text(text) {
    this.list.filter.documentNo = text;
  }

  act(action: string, info: InOut) {
    const id = info.nInoutId;
    if (action === 'lines') return this.stack.push('InoutLinePage', { info, deliveryStatusArray });
    if (action === 'delete') return this.delete(info);
    if (action === 'complete') return this.complete(info);
    if (action === 'cancel') return this.post(info, 'cancelInOut', { id }, '确认取消?');
    if (action === 'engineer') return this.showEngineer(info);
    return this.openPage('DeliveryDealPage', {
      info,
      action: action === 'modify' ? 'modify' : 'view',
    });
  }

  private async openPage(...page: PageCall) {
    const result = await this.modals.open<{ operation?: string }>(...page);
    // Whatever it closed with: an answer may have got lost.
    if (result) await this.renew();
  }

  private async delete(info: InOut) {
    const { nInoutId: inoutId } = info;
    const question = '确认删除选择出库单并退回包含备件?';
    const deleted = await this.post(info, 'deleteInOutInfo', { inoutId }, question);
    if (deleted) void this.list.reload();
  }

  private async complete(info: InOut) {
    if (this.mustWait(info)) return;
    const { nInoutId: inoutId } = info;
    const lines = await this.ask(info, async () => {
      if (this.shipPower.value === undefined) await this.shipPower.ready();
      const query = { searchContent: 'inoutline', inoutId, GRIDID: 400502 };
      const reply = await this.erp.getCommonUrlInfo<{ list?: InOutLine[] }>(
        `${API}/searchList`,
        query,
      );
      return rowsIn(reply, 'list');
    });
    if (!lines) return;
    if (!lines.length) return this.actions.alert('出库单明细为空无法进行操作');
    if (!(await this.actions.confirmLater('确定提交当前出库单?'))) return;
    const lost = () => void this.unheard.add(String(inoutId));
    if (!(await this.post(info, 'completeInOutInfo', { flag: 2, inoutId }, '', '', lost))) return;
    this.unheard.delete(String(inoutId));
    this.keep(info, { status: 2 });
    await this.offerShipment(info, await this.messages.alert({ title: '操作成功' }));
  }

  /** The shipment is offered late, once the list shows that a slip is out. */
  private async goOn() {
    const heard = ({ nInoutId }: InOut) => this.unheard.delete(String(nInoutId));
    const slip = this.list.rows.find((row) => isOut(row) && heard(row));
    if (!slip) return;
    await this.messages.read();
    await this.offerShipment(slip);
  }

  private async offerShipment(info: InOut, told?: HTMLIonAlertElement) {
    // Where the right is not known, the server judges the shipment.
    if (this.shipPower.value === false) return;
    // Nothing else leads to a shipment.
    if (!(await this.actions.confirmAnywhere('是否进行发货操作?'))) return;
    // It would lie over the page.
    void told?.dismiss();
    await this.openPage('ShipmentDealPage', { info, isDirect: 2, deliveryStatusArray });
  }

  private async showEngineer(info: InOut) {
    if (this.mustWait(info)) return;
    const { nInoutId: n_inout_id } = info;
    const engineer = await this.ask(info, async () => {
      const path = `${API}/getMainEngineerInfo`;
      const reply = await this.erp.getCommonUrlInfo<Engineer>(path, { n_inout_id });
      const refusal = refusalIn(reply);
      if (refusal) throw new Refusal(refusal);
      return reply;
    });
    if (!engineer) return;
    const { name, moble1, moble2 } = engineer;
    const lines = [`姓名:${name ?? ''}`, `电话1:${moble1 ?? ''}`, `电话2:${moble2 ?? ''}`];
    this.erp.alertShow2('主责工程师', lines.join('\n'));
  }
}
