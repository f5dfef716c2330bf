import { Directive, OnInit } from '@angular/core';
import { ListAnswer } from '../../lists/answer';
import { exactSum } from '../../models/amounts';
import type { RecordRow } from '../record-rows';
import { DealFormPage } from './deal-form-page';

export const API_PROJECT = '/api/v1/workflow/contract';

interface Region {
  value: string;
  name: string;
}

/** What customers are sold holds its key under two names, and who sells and who serves it. */
interface Sold {
  w_form_contract_id?: number | string;
  sale_area?: number | string;
  service_area?: number | string;
}

/** Lists that users change behind their entries, with their amounts. The record has the total of each as `…Sum`. */
const ADDED_UP = { wFormContractPaymentList: 'pay_money', contractCostDeptList: 'money' };
type AddedUp = keyof typeof ADDED_UP;
const LISTS = Object.keys(ADDED_UP) as AddedUp[];

/** A form about what a customer is sold: a project, or the contract for it. */
@Directive()
export abstract class SalesFormPage<Fields extends Sold>
  extends DealFormPage<Fields>
  implements OnInit
{
  readonly sale_area_option = this.regions('sale_areaOptions');
  readonly service_area_option = this.regions('service_areaOptions');
  /** The units that serve the customer. */
  readonly bu_name_20180328 = new ListAnswer(() =>
    this.erp.getCommonUrlInfo<object[]>(`${API_PROJECT}/queryBu_name_20180328`),
  );

  /** What those lists came to when the user last stood before their entries. */
  private sums: Partial<Record<AddedUp, number>> = {};

  override async ngOnInit() {
    const loaded = super.ngOnInit();
    void this.sale_area_option.ask();
    void this.service_area_option.ask();
    void this.bu_name_20180328.ask();
    await loaded;
  }

  protected override prepare() {
    super.prepare();
    for (const list of LISTS) this.sums[list] = this.sumOf(list);
  }

  /** The server's totals count until the user has changed a list, however its page was left. */
  ionViewWillEnter() {
    if (!this.forms) return;
    for (const list of LISTS) if (this.sumOf(list) !== this.sums[list]) this.addUp(list);
  }

  protected addUp(list: AddedUp) {
    const sum = this.sumOf(list);
    this.sums[list] = sum;
    this.changes.own(() => Object.assign(this.forms!, { [`${list}Sum`]: sum }));
  }

  private sumOf(list: AddedUp) {
    const { [list]: lines } = this.forms as Record<string, unknown>;
    return exactSum(lines as Record<string, unknown>[], ADDED_UP[list]);
  }

  override async doSave() {
    const reply = await super.doSave();
    if (reply) this.changes.own(() => (this.forms!.w_form_contract_id ||= this.pid));
    return reply;
  }

  private regions(address: string) {
    return new ListAnswer(() =>
      this.erp.getCommonUrlInfo<Region[]>(`${API_PROJECT}/${address}`, {
        w_form_contract_id: this.pid,
      }),
    );
  }
}

/** Open unless the form is locked as a whole. */
export const regionRows = <Fields extends Sold>(
  page: SalesFormPage<Fields>,
): RecordRow<Fields>[] => {
  const region = { right: () => page.right(), textKey: 'name', marksCaption: true };
  return [
    ['销售区域', 'sale_area', { ...region, options: page.sale_area_option }],
    ['服务区域', 'service_area', { ...region, options: page.service_area_option }],
  ];
};
