import { Component, DestroyRef, OnInit, inject } from '@angular/core';
import { FlowArea, FlowPick, FlowText, FlowToggle } from '../../../../forms/field-rows';
import { FlowChoice } from '../../../../forms/flow-choice';
import { FlowGroup } from '../../../../forms/flow-group';
import { RecordRows } from '../../../../forms/record-rows';
import { Answer } from '../../../../lists/answer';
import { AnswerState } from '../../../../lists/answer-state';
import { Check } from '../../../../models/checks';
import { Code, nameOf } from '../../../../models/codes';
import { ServerReply, refusalIn } from '../../../../models/server-reply';
import { Asset, ServiceProject } from '../../../../models/service/ticket';
import { Messages } from '../../../../navigation/messages';
import { ModalPages } from '../../../../navigation/modal-pages';
import { PageActions } from '../../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../../navigation/page-parts';
import { GuardedPage, PageStack } from '../../../../navigation/page-stack';
import { Changes } from '../../../../navigation/unsaved';
import { ZudeProvider } from '../../../../providers/zude/zude-provider';
import { DEVICE_ROWS, PROJECT_ROWS } from '../../device-rows';
import { EventPlace, Place, PlaceOption } from './event-place';

const API_findByCallNo = '/api/v1/call/findByCallNo';
const API_NEW_EVENT = '/api/v1/event/newEvent';

interface EventAsset extends Asset {
  service_type?: string;
  service_level?: string;
  event_style?: Code;
  asset_industry?: string;
  province?: Code;
  city?: Code;
  asset_addr_edit?: string;
}

/** What a new event takes over from its device and project. */
interface ZudeNewEventInfo extends ServerReply {
  error?: string;
  asset?: EventAsset;
  loc?: ServiceProject;
  province?: PlaceOption[];
  area?: PlaceOption[];
}

/** How a device is covered decides on the event's style, and mostly on its type. */
const STYLES: Record<string, { event_style: string; tag: string; event_type?: string }> = {
  1201: { event_style: '1101', tag: '保内', event_type: '2001' },
  102962: { event_style: '102963', tag: '原厂服务' },
};
const OTHER_STYLE = { event_style: '101243', tag: 'PS保内', event_type: '2002' };

type Needed = 'link_man' | 'link_phone' | 'link_addr' | 'event_desc' | 'link_cust' | 'isNeedLine2';

const CHECKS: Check<Record<Needed | keyof Place, unknown>>[] = [
  ['link_man', '客户联系人不能为空!'],
  ['link_phone', '联系方式不能为空!'],
  ['province', '事件单设备所在省份不能为空!'],
  ['city', '事件单设备所在地区不能为空!'],
  ['service_addr', '服务管辖地不能为空!'],
  ['area', '所属区域不能为空!'],
  ['link_addr', '客户地址不能为空!'],
  ['event_desc', '故障内容不能为空!'],
  ['link_cust', '使用客户(改)不能为空!'],
  ['isNeedLine2', '请选择是否需要二线!'],
];

const CREATED = '事件单创建成功';
const CREATED_AT_NIGHT = '事件单创建成功,现在是非工作时段，如需紧急处理的。请及时联系客服人员。';

/** What the picker of contacts closes with. */
type ChosenContact =
  { operation: 'cancel' } | { operation: 'select'; info: { custUser: string; custPhone: string } };

/** Opens a fault event on a device. */
@Component({
  selector: 'page-new-event',
  imports: [
    AnswerState,
    FlowArea,
    FlowChoice,
    FlowGroup,
    FlowPick,
    FlowText,
    FlowToggle,
    PAGE_PARTS,
    RecordRows,
  ],
  providers: [PageActions],
  templateUrl: './new-event.html',
})
export class NewEventPage implements GuardedPage, OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);
  private readonly modals = inject(ModalPages);
  private readonly messages = inject(Messages);
  private readonly page = inject(PageActions);
  private readonly life = inject(DestroyRef);

  locid: Code = '';
  assetid: Code = '';

  readonly info = new Answer(() => this.findByCallNo());
  readonly place = new EventPlace(
    (path, query) => this.zude.getCommonUrlInfo(path, query),
    (text) => this.page.toast(text),
  );
  form = {
    link_man: '',
    link_phone: '',
    link_addr: '',
    event_desc: '',
    event_note: '',
    event_type: '102964',
    isNeedLine2: '',
    isNeedPart: false,
    isToMe: false,
  };
  /** What is touched once the event is made goes nowhere: the page for its parts is on its way. */
  readonly changes = new Changes(() =>
    this.created ? undefined : this.info.value && [this.form, this.place.chosen],
  );
  saveClick = false;
  private created = false;

  readonly DEVICE_ROWS = DEVICE_ROWS;
  readonly PROJECT_ROWS = PROJECT_ROWS;
  readonly EVENT_TYPES = [
    { value: '102964', text: '故障处理' },
    { value: '102965', text: '上门安装' },
    { value: '102966', text: '其他' },
  ];
  readonly NEEDS = [
    { value: '0', text: '需要' },
    { value: '1', text: '不需要' },
  ];

  ngOnInit() {
    void this.info.ask();
  }

  /** Its event exists: whoever comes back from the event's parts does not see the form again. */
  ionViewWillEnter() {
    if (this.created) void this.stack.popTo('ZudeTicketPage');
  }

  get title() {
    const { service_type, service_level } = this.asset;
    return `事件单信息(${service_type ?? ''})(${service_level ?? ''})(${this.style.tag})`;
  }

  get style() {
    return STYLES[String(this.asset.event_style)] ?? OTHER_STYLE;
  }

  isNeedLine2Change(isNeedLine2: string) {
    this.form.isNeedLine2 = isNeedLine2;
    if (isNeedLine2 === '0') this.form.isNeedPart = this.form.isToMe = false;
  }

  isNeedPartChange(isNeedPart: boolean) {
    this.form.isNeedPart = isNeedPart;
    if (isNeedPart) this.form.isToMe = false;
  }

  async openSelectModal() {
    const link_cust = this.asset.asset_cust_name ?? '';
    const chosen = await this.modals.open<ChosenContact>('EventSelectCustPage', { link_cust });
    if (chosen?.operation !== 'select') return;
    this.form.link_man = chosen.info.custUser;
    this.form.link_phone = chosen.info.custPhone;
  }

  async saveEvent() {
    if (this.saveClick) return;
    this.saveClick = true;
    const event = await this.create();
    this.saveClick = this.created = !!event;
    if (!event) return;
    this.changes.settle();
    // The user may have left already.
    const here = !this.life.destroyed;
    if (here && this.form.isNeedPart && (await this.stack.follow('PartApplyPage', event))) return;
    void this.messages.alert({ title: event.isHoliday === '1' ? CREATED_AT_NIGHT : CREATED });
    if (here) await this.stack.popTo('ZudeTicketPage');
  }

  private get asset(): EventAsset {
    return this.info.value?.asset ?? {};
  }

  private async findByCallNo() {
    const { locid, assetid } = this;
    const reply = await this.zude.getCommonUrlInfo<ZudeNewEventInfo>(API_findByCallNo, {
      locid,
      assetid,
    });
    if (!reply || refusalIn(reply)) throw new Error(`获取事件单信息失败${reply?.error ?? ''}`);
    const { loc } = reply;
    const asset = reply.asset ?? {};
    this.place.loc_num = loc?.loc_num ?? '';
    this.place.choose(asset.province ?? '', asset.city ?? '');
    this.form.link_addr = asset.asset_addr || asset.asset_addr_edit || '';
    return reply;
  }

  /** The new event, as the application for its parts takes it. */
  private async create() {
    const { asks } = this.place;
    const missing = this.place.missing();
    const why = await (asks ? this.messages.during(missing, '加载中...', false) : missing);
    if (why) {
      this.page.complain(why);
      return undefined;
    }
    const body = this.body();
    if (!this.page.check(body, CHECKS)) return undefined;
    const reply = await this.page.send(
      () => this.zude.postCommonUrlInfo<ServerReply>(API_NEW_EVENT, body),
      {
        refused: ({ message }) => `事件单创建失败${message ?? ''}`,
        creates: `event ${this.assetid}`,
        shownBy: ['ZudeTicketPage', { shown: 'selfService' }],
        as: 'toast',
      },
    );
    if (!reply) return undefined;
    const [event_id, isHoliday] = String(reply.message ?? '').split('_');
    return { event_id, isHoliday };
  }

  private body() {
    const { asset, form, place, style } = this;
    const { link_man, link_phone, link_addr, event_desc, event_note } = form;
    return {
      asset_id: this.assetid,
      locid: this.locid,
      link_phone,
      event_style: style.event_style,
      link_cust: asset.asset_cust_name,
      service_level: asset.service_level,
      service_type: asset.service_type,
      link_man,
      link_addr,
      event_desc,
      event_note,
      service_addr: place.service_addr,
      area: place.area,
      area_name: nameOf(place.area, this.info.value?.area, 'id', 'value') || undefined,
      province: place.province,
      city: place.city,
      event_type: style.event_type ?? form.event_type,
      industry: asset.asset_industry,
      link_cust2: asset.asset_cust_name,
      link_cust3: asset.asset_cust_name3,
      link_contract_cust: asset.asset_contract_cust_name,
      isNeedLine2: form.isNeedLine2,
      isNeedPartApply: form.isNeedPart ? '1' : '0',
      isToMe: form.isToMe ? '1' : '0',
      update_from: 3,
    };
  }
}
