/*
 * Lets an engineer open a support ticket for a colleague. On start the user's line is asked for;
 * it fixes the types of support on offer and sets the usual one. The type in turn settles the
 * engineer: from the settings, from the event, or left to the picker. Submitting sends the ids and
 * the note, and the page closes if the ticket was created. `changes` watches the form, so values
 * that the page fills in itself and the moment after saving need care.
 */
import { Component, OnInit, inject } from '@angular/core';
import { FREE, SHOWN } from '../../../forms/field-row';
import { FlowArea, FlowPick } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { Code, same } from '../../../models/codes';
import { ServerReply, refusalIn } from '../../../models/server-reply';
import { ZudeTicketDetail } from '../../../models/service/ticket';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { GuardedPage, PageStack } from '../../../navigation/page-stack';
import { Changes } from '../../../navigation/unsaved';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { SETTINGS } from '../../../settings';

const API_FIND_USER_ROLE = '/api/v1/ticket/finduserRole';
const API_NEW_SKILL_SUPPORT = '/api/v1/ticket/newSkillSupportTkt';

/**
 * The ids of these three are compared in the code below and sent as skill_support_type; the values
 * are the texts of the choice.
 */
const FIRST_LINE = { id: '1', value: '一线支持' };
const SECOND_LINE = { id: '1.5', value: '1.5线支持' };
const EXTERNAL = { id: '0', value: '外部支持' };

/** Whom the engineers of each line may ask; the first is the usual one. */
const SUPPORT_TYPES: Record<string, (typeof EXTERNAL)[]> = {
  '1线': [FIRST_LINE, SECOND_LINE],
  '1.5线': [SECOND_LINE, EXTERNAL],
};

/** What the picker of engineers closes with. */
export type ChosenEngineer =
  { operation: 'cancel' } | { operation: 'select'; userId: Code; userRealname: string };

/** Asks a colleague for help with a ticket: the colleague gets a ticket of the same event. */
@Component({
  selector: 'page-zude-skill-support',
  imports: [AnswerState, FlowArea, FlowChoice, FlowPick, PAGE_PARTS],
  providers: [PageActions],
  template: `
    <title-bar title="技术支持" />
    <ion-content>
      <answer-state [of]="role" />
      <section>
        <flow-choice
          label="技术支持类型"
          valueKey="id"
          textKey="value"
          [options]="skill_support_type_array"
          [value]="skill_support_type"
          (valueChange)="changeSupportType($any($event))"
        />
        <flow-pick
          label="工程师"
          required
          [right]="mayChoose ? FREE : SHOWN"
          [value]="skill_support_engineer"
          (pick)="openSelectDialog()"
        />
        <flow-area label="备注" [(value)]="skill_support_note" />
      </section>
    </ion-content>
    <ion-footer>
      <div class="foot">
        <ion-button fill="outline" (click)="doBack()">返回</ion-button>
        <ion-button (click)="doSubmit()">提交</ion-button>
      </div>
    </ion-footer>
  `,
  styles: `
    section {
      background: var(--ion-background-color);
    }
  `,
})
export class ZudeSkillSupportPage implements GuardedPage, OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);
  private readonly modals = inject(ModalPages);
  private readonly page = inject(PageActions);

  tktInfo?: ZudeTicketDetail;
  readonly FREE = FREE;
  readonly SHOWN = SHOWN;

  /** The line in which the user works, and with it whom they may ask. */
  readonly role = new Answer(() => this.findRole());
  skill_support_type_array: (typeof EXTERNAL)[] = [];
  skill_support_type = '';
  skill_support_engineer = '';
  skill_support_engineerid: Code = '';
  skill_support_note = '';
  /**
   * The engineer's name isn't watched, as choose sets it together with the id.
   */
  readonly changes = new Changes(() => [
    this.skill_support_type,
    this.skill_support_engineerid,
    this.skill_support_note,
  ]);

  ngOnInit() {
    void this.role.ask();
  }

  /**
   * The type must be set first, since onlyByEvent reads it. Say the event names 42 in to_support:
   * type 1.5 then picks 42, for a 1.5-line user as a suggestion, for a first-line user as the one
   * possible. Without to_support the first-line user gets an empty engineer and the notice, and
   * doSubmit stops at the empty id.
   */
  changeSupportType(type: string) {
    this.skill_support_type = type;
    const { to_support, to_support_name } = this.tktInfo?.eventInfo ?? {};
    const { name, userId } = SETTINGS.externalSupport;
    if (type === EXTERNAL.id) this.choose(userId, name);
    else if (type === SECOND_LINE.id && to_support) this.choose(to_support, to_support_name);
    else this.choose('', '');
    if (this.onlyByEvent && !to_support) this.page.toast('请联系CCL1升级处理');
  }

  async openSelectDialog() {
    const inputs = { skill_support_type: this.skill_support_type };
    const chosen = await this.modals.open<ChosenEngineer>('ZudeUserSelectPage', inputs);
    // Closing with cancel, or with nothing at all, leaves the former choice as it was.
    if (chosen?.operation === 'select') this.choose(chosen.userId, chosen.userRealname);
  }

  async doSubmit() {
    if (!this.skill_support_engineerid) {
      this.page.toast('请选择工程师');
      return;
    }
    const body = {
      supported_ticket_id: this.tktInfo?.tktInfo?.zude_tkt_ticket_id,
      skill_support_type: this.skill_support_type,
      skill_support_engineerid: this.skill_support_engineerid,
      skill_support_note: this.skill_support_note,
      update_from: 3,
    };
    const created = await this.page.send(
      () => this.zude.postCommonUrlInfo<ServerReply>(API_NEW_SKILL_SUPPORT, body),
      {
        done: '技术支持创建派工单成功',
        refused: ({ result }) =>
          same(result, -1) ? '事件单已经finish,不能技术支持开单' : '技术支持创建派工单失败',
        creates: `support ${body.supported_ticket_id}`,
        shownBy: [
          'ZudeTktInfoPage',
          { zude_tkt_ticket_id: body.supported_ticket_id, canDo: 'false' },
        ],
        as: 'toast',
      },
    );
    // Without a new ticket the page stays open with its entries, for another try.
    if (!created) return;
    // Settled before leaving: the fields still hold the entries, and the page is guarded against
    // losing changes.
    this.changes.settle();
    void this.page.leave();
  }

  doBack() {
    void this.stack.pop();
  }

  private async findRole() {
    type Reply = ServerReply & { role_name?: string };
    const reply = await this.zude.getCommonUrlInfo<Reply>(API_FIND_USER_ROLE);
    const refusal = refusalIn(reply);
    // Thrown so that asking for the role fails; otherwise a refusal would look like a user without
    // a line.
    if (refusal) throw new Error(refusal);
    // Some users have none.
    const role = reply?.role_name ?? '';
    this.skill_support_type_array = SUPPORT_TYPES[role] ?? [];
    // For 1线 this is 1, for 1.5线 it is 1.5, and for a role without types it is ''. If an engineer
    // is chosen already, the type alone is set below, as changeSupportType could empty or replace
    // that choice.
    const usual = this.skill_support_type_array[0]?.id ?? '';
    // The user may have chosen somebody meanwhile.
    if (this.skill_support_engineerid) this.skill_support_type = usual;
    else this.changes.own(() => this.changeSupportType(usual));
    return role;
  }

  /** The event or the settings name some engineers. */
  get mayChoose() {
    // While the role is still being asked for this is true, so the picker may be used before the
    // answer is there.
    return !this.onlyByEvent && this.skill_support_type !== EXTERNAL.id;
  }

  /** First-line engineers can't choose whom the 1.5 line sends. */
  private get onlyByEvent() {
    return this.role.value === '1线' && this.skill_support_type === SECOND_LINE.id;
  }

  /**
   * Id and name are set together, so that the name shown belongs to the id sent; two empty texts
   * clear the choice.
   */
  private choose(id: Code, name = '') {
    this.skill_support_engineerid = id;
    this.skill_support_engineer = name;
  }
}
