import { Component, OnInit, inject } from '@angular/core';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { INBOX } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { TripPage } from '../../../forms/trip-page';
import { ListAnswer } from '../../../lists/answer';
import { same } from '../../../models/codes';
import { ModalPages } from '../../../navigation/modal-pages';
import type { ChosenPurpose, TripPurpose } from './projectSelect';

interface Transport {
  value: string;
  name: string;
}

interface TravelApplication extends Partial<TripPurpose> {
  /** "-1": not chosen. */
  transportation?: string;
  is_AIRCRAFT?: string | null;
  hotels_INFO?: string | null;
  start_DATE?: string | null;
  return_DATE?: string | null;
  reason?: string;
  qty?: number | string | null;
  together?: string | null;
  destination?: string;
  estimate_DAY?: number | string | null;
  estimate_COST?: number | string | null;
}

/** Applies for a business trip. */
@Component({
  selector: 'page-tour-apply',
  imports: [FORM_PARTS],
  providers: FLOW_ACTIONS,
  templateUrl: './tourApply.html',
})
export class tourApplyPage extends TripPage<TravelApplication> implements OnInit {
  private readonly modals = inject(ModalPages);
  readonly flow: FlowForm = {
    ...INBOX,
    bothIds: true,
    fresh: true,
    path: 'tour',
    showId: 4,
    store: 'body',
    flowName: '差旅申请流程',
    key: 'w_FORM_TRAVEL_ID',
    lockable: true,
  };

  readonly yesNo = [
    { value: '1', text: '是' },
    { value: '2', text: '否' },
  ];
  readonly transportation_option = new ListAnswer(() =>
    this.erp.getTourTransportation<Transport>(),
  );

  override async ngOnInit() {
    const loaded = super.ngOnInit();
    void this.transportation_option.ask();
    await loaded;
  }

  /** What the trip is for: a project or a sales opportunity. */
  get purpose() {
    return String(this.forms?.type) === '1' ? '商机' : '项目';
  }

  async openSelectModal() {
    const chosen = await this.modals.open<ChosenPurpose>('projectSelectPage');
    if (chosen?.operation !== 'select') return;
    const { project_NUM, project_NAME, project_ID, type } = chosen;
    Object.assign(this.forms!, { project_NUM, project_NAME, project_ID, type });
  }

  override vaildForm() {
    return this.check([
      ['project_NUM', '请选择项目号!'],
      [
        ({ transportation }) => !['', '-1'].some((none) => same(transportation, none)),
        '请选择主要交通工具!',
      ],
      [() => this.start_date, '请选择预计出发时间!'],
      [() => this.return_date, '请选择预计返回时间!'],
      [() => this.start_date < this.return_date, '返回时间必须大于出发时间!', '', '预计返回时间'],
      ['reason', '请填写事由!'],
      ['destination', '请填写目的和线路!', '', '目的地和线路'],
    ]);
  }

  /** The server reads the typed values under names in capitals. */
  protected override getFormParam() {
    const { is_AIRCRAFT, hotels_INFO, qty, together, estimate_DAY, estimate_COST } = this.forms!;
    return {
      ...super.getFormParam(),
      W_FORM_TRAVEL_ID: this.pid && Number(this.pid),
      is_AIRCRAFT: is_AIRCRAFT ?? '',
      hotels_INFO: hotels_INFO ?? '',
      QTY: qty ?? '',
      TOGETHER: together ?? '',
      ESTIMATE_DAY: estimate_DAY ?? '',
      ESTIMATE_COST: estimate_COST ?? '',
      RECORD_NUM: '',
    };
  }
}
