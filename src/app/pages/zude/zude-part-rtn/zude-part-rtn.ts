import { Component, OnInit, inject } from '@angular/core';
import { FREE, SHOWN } from '../../../forms/field-row';
import { FlowPick, FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { RecordRow } from '../../../forms/record-rows';
import { Changes, mayDiscard } from '../../../navigation/unsaved';
import { Answer } from '../../../lists/answer';
import { Code } from '../../../models/codes';
import { rowsIn } from '../../../models/server-reply';
import { PartReply, ZudePartInfo, partRefusal } from '../../../models/service/part';
import { Messages } from '../../../navigation/messages';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { GuardedPage } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { PartForm, SENT_ROWS } from '../part-form';
import { chooseType, isOffered, missingOf, needsPart, takesSn } from './return-types';

const API_FIND_RTN_TYPE = '/api/v1/part/findRtnTypeDict';
const API_RTN_PART = '/api/v1/part/rtnPart';

const PREPARE_AND_RETURN = 2;

const ROWS: RecordRow<ZudePartInfo>[] = [
  ...SENT_ROWS,
  ['快递', 'carrier'],
  ['快递单号', 'carrier_awb_no'],
  ['领件PN', 'part_received'],
  ['领件SN', 'part_received_sn'],
  ['派件人', 'dispatcher'],
  ['备件状态', 'partStatus'],
];

interface ReturnTypes {
  rtnType?: { id: Code; value: string }[];
}

/** What the picker of the returned part closes with. */
type ChosenProduct =
  { operation: 'cancel' } | { operation: 'select'; product_ID: string; pn: string };

/** Returns a spare part: the one that was picked up, or the broken one in its place. */
@Component({
  selector: 'page-zude-part-rtn',
  imports: [FlowChoice, FlowPick, FlowText, PartForm],
  providers: [PageActions],
  template: `
    <part-form act="返件" [part]="part" [rows]="ROWS" (confirm)="returnPartsApply()">
      <flow-choice
        label="预返件类型"
        required
        valueKey="id"
        textKey="value"
        [options]="part_rtn_type_data"
        [value]="part.returnTypeId"
        (valueChange)="changeRtnType($any($event))"
      />
      <flow-pick
        label="预返件PN"
        [required]="needsPart(part)"
        [value]="part.part_returned"
        (pick)="openSelectDialog()"
      />
      <flow-text
        label="预返件SN"
        [required]="needsPart(part)"
        [right]="returned_sn_disable ? SHOWN : FREE"
        [(value)]="part.part_returned_sn"
      />
    </part-form>
  `,
})
export class ZudePartRtnPage implements GuardedPage, OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly modals = inject(ModalPages);
  private readonly messages = inject(Messages);
  private readonly page = inject(PageActions);

  /** The ticket's own record, which the user's choices go into. */
  part: ZudePartInfo = { zude_lgstcs_part_id: '' };
  private before: Partial<ZudePartInfo> = {};
  readonly changes = new Changes(() => this.choices);

  readonly ROWS = ROWS;
  readonly FREE = FREE;
  readonly SHOWN = SHOWN;
  readonly needsPart = needsPart;
  readonly part_rtn_type_data = new Answer(() => this.getPartRtnType());

  ngOnInit() {
    this.before = this.choices;
    void this.part_rtn_type_data.ask();
  }

  get returned_sn_disable() {
    return !takesSn(this.part);
  }

  changeRtnType(type: Code) {
    chooseType(this.part, type);
  }

  async openSelectDialog() {
    const chosen = await this.modals.open<ChosenProduct>('ZudePartProductPage', {
      lgstcs_part_id: this.part.zude_lgstcs_part_id,
    });
    if (chosen?.operation !== 'select') return;
    this.part.rtn_product_id = chosen.product_ID;
    this.part.part_returned = chosen.pn;
  }

  async returnPartsApply() {
    const { part } = this;
    const missing = missingOf(part);
    if (missing) {
      this.page.complain(missing);
      return;
    }
    const body = {
      partId: part.zude_lgstcs_part_id,
      partRtnType: part.returnTypeId,
      partReturn: part.part_returned,
      partReturnSn: part.part_returned_sn,
      productId: part.rtn_product_id,
      oper: PREPARE_AND_RETURN,
      isTree: part.partInfo?.length ? '1' : '0',
      update_from: 3,
    };
    const reply = await this.page.send(
      () => this.zude.postCommonUrlInfo<PartReply>(API_RTN_PART, body),
      { refused: partRefusal, as: 'toast' },
    );
    if (!reply) return;
    this.changes.settle();
    await this.page.leave();
  }

  async canLeave() {
    const discarded = await mayDiscard(this.messages);
    if (discarded) Object.assign(this.part, this.before);
    return discarded;
  }

  private get choices() {
    const { returnTypeId, part_returned, part_returned_sn, rtn_product_id } = this.part;
    return { returnTypeId, part_returned, part_returned_sn, rtn_product_id };
  }

  private async getPartRtnType() {
    const reply = await this.zude.getCommonUrlInfo<ReturnTypes>(API_FIND_RTN_TYPE);
    return rowsIn(reply, 'rtnType').filter(({ id }) => isOffered(id, this.part));
  }
}
