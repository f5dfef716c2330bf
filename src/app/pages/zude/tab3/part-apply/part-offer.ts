import { Component, OnInit, inject, input } from '@angular/core';
import type { AlertInput } from '@ionic/angular';
import { ListSearch } from '../../../../lists/list-search';
import { PagedList } from '../../../../lists/paged-list';
import { PagedRows } from '../../../../lists/paged-rows';
import { RecordLines, RecordText, bracketed } from '../../../../lists/record-lines';
import { TickRow } from '../../../../lists/tick-row';
import { OneTick } from '../../../../lists/ticks';
import { Code, same } from '../../../../models/codes';
import { ServerReply, rowsIn } from '../../../../models/server-reply';
import { PageActions, Typed } from '../../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../../navigation/page-parts';
import { ZudeProvider } from '../../../../providers/zude/zude-provider';

const API_QUERY_BOM_PART = '/api/v1/part/queryBomPart';
const API_QUERY_BOM_PART_ALL = '/api/v1/part/queryBomPartAll';
const API_PART_CHOOSE = '/api/v1/part/partChoose';

/** A part that can be applied for. */
interface ZudeBomPartRow {
  productId: Code;
  productName: string;
  category?: string;
  subcategory?: string;
  productDesc?: string;
  /** "false": there is none in stock. */
  hasStorage?: string | boolean;
  chosen?: boolean;
}

interface OfferReply extends ServerReply {
  error?: string;
  can_choose?: Code;
  data?: ZudeBomPartRow[];
}

type OfferedParts = PagedList<ZudeBomPartRow, string, { all: ZudeBomPartRow[] }>;

const LINES: RecordText<ZudeBomPartRow>[][] = [
  [
    ['', 'productName', 'bold'],
    ['', bracketed('category', '类别:')],
    ['', bracketed('subcategory', '子类别:')],
  ],
  [['备件描述:', 'productDesc']],
];

const HIGHEST = 10;

/** The server takes a plus sign for a blank. */
const withoutPlus = (text: string) => text.replaceAll('+', '%2B');

/** What can be applied for: the parts of the event's device, or any other one by its name. */
@Component({
  selector: 'part-offer',
  imports: [ListSearch, PAGE_PARTS, PagedRows, RecordLines, TickRow],
  template: `
    <ion-toolbar>
      <list-search
        placeholder="产品名"
        cancel="clear"
        [(text)]="parts.filter"
        (send)="doRefresh()"
      />
    </ion-toolbar>
    <paged-rows role="radiogroup" aria-label="待申请" [list]="parts" [empty]="empty">
      <ng-template let-part>
        <tick-row [ticks]="choice" [row]="part">
          <record-lines [class.missing]="isMissing(part)" [lines]="LINES" [record]="part" />
        </tick-row>
      </ng-template>
    </paged-rows>
    @if (parts.rows.length && can_choose) {
      <ion-footer>
        <div class="foot"><ion-button (click)="partApply()">申请</ion-button></div>
      </ion-footer>
    }
  `,
  styles: `
    .missing {
      --caption: var(--ion-color-danger);
      color: var(--ion-color-danger);
    }
  `,
})
export class PartOffer implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly page = inject(PageActions);

  readonly event_id = input.required<Code>();

  /** Each answer holds the whole list, which is shown bit by bit. */
  readonly parts: OfferedParts = new PagedList(
    25,
    async ({ posStart, count }, name) => {
      const all = posStart ? this.parts.reply!.all : await this.ask(name);
      return { all, rows: all.slice(posStart, posStart + count), totalCount: all.length };
    },
    '',
  );
  /** Every search begins without a choice. */
  readonly choice = new OneTick<ZudeBomPartRow>(() => this.parts.rows, 'chosen');
  /** Told by the event's own parts; a search does not change it. */
  can_choose = true;
  private searched = false;
  /** They keep what was typed until the server has accepted it, or until it is another part that is applied for. */
  private inputs = this.emptyInputs();
  private typedFor?: Code;
  readonly LINES = LINES;

  ngOnInit() {
    // What was found before can still be applied for.
    this.parts.keeps = true;
    void this.parts.reload();
  }

  get empty() {
    return this.searched
      ? '备件信息系统中不存在，请联系800进一步处理。'
      : '该设备没有备件清单，请按产品名查询';
  }

  isMissing({ hasStorage }: ZudeBomPartRow) {
    return same(hasStorage, false);
  }

  doRefresh() {
    this.searched = true;
    this.choice.clear();
    void this.parts.reload();
  }

  async partApply() {
    const [part] = this.choice.ticked;
    if (!part) {
      this.page.toast('请选择一条记录');
      return;
    }
    if (part.productId !== this.typedFor) this.inputs = this.emptyInputs();
    this.typedFor = part.productId;
    const text = { title: '备件申请', message: '总备件数:故障备件数量+备用件数量' };
    const typed = await this.page.prompt(text, this.inputs, complaint);
    if (!typed) return;
    const { qty, qty_space, note } = typed;
    const application = {
      eventid: this.event_id(),
      productId: part.productId,
      productName: withoutPlus(part.productName),
      qty,
      qty_space: qty_space || 0,
      note,
    };
    const applied = await this.page.send(
      () => this.zude.postCommonUrlInfo<OfferReply>(API_PART_CHOOSE, application),
      {
        done: '备件申请成功',
        refused: ({ error }) => `备件申请失败${error ?? ''}`,
        creates: `part ${application.eventid} ${application.productId}`,
        as: 'toast',
      },
    );
    if (!applied) return;
    this.inputs = this.emptyInputs();
    this.choice.clear();
  }

  private async ask(name: string) {
    const { searched } = this;
    const reply = searched
      ? await this.zude.getCommonUrlInfo<OfferReply>(API_QUERY_BOM_PART_ALL, {
          name: withoutPlus(name),
        })
      : await this.zude.getCommonUrlInfo<OfferReply>(API_QUERY_BOM_PART, {
          type: 'ts_choose',
          eventid: this.event_id(),
        });
    const rows = rowsIn(reply, 'data');
    if (!searched) this.can_choose = same(reply?.can_choose ?? 1, 1);
    return rows;
  }

  private emptyInputs(): AlertInput[] {
    return [
      { name: 'qty', type: 'number', placeholder: '故障备件数量' },
      { name: 'qty_space', type: 'number', placeholder: '备用件数量' },
      { name: 'note', type: 'text', placeholder: '备注' },
    ];
  }
}

/** What keeps the dialog open. */
function complaint({ qty, qty_space }: Typed) {
  if (!qty) return '备件数量不能为空';
  if (![qty, qty_space || '0'].every((count) => /^\d+$/.test(count))) {
    return '备件数量必须是不小于0的整数';
  }
  return Number(qty) > HIGHEST ? `备件数量不能超过${HIGHEST}个` : undefined;
}
