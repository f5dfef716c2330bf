import { Component, inject } from '@angular/core';
import { FlowPick, FlowText } from '../../../forms/field-rows';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { Code, same } from '../../../models/codes';
import { ServerReply } from '../../../models/server-reply';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import type { City } from './cities';
import type { Chosen } from './nameList';
import { NATION, Province } from './regionSelect';

interface NewAddress {
  c_region_id?: Code;
  regoinName?: string;
  c_city_id?: Code;
  cityName?: string;
  /** The county. */
  c_country_id?: Code;
  countryName?: string;
  address?: string;
  postal?: string;
}

/** Adds an address to those that can be chosen. The server knows what it needs. */
@Component({
  selector: 'page-area',
  imports: [FlowPick, FlowText, LineFrame],
  providers: [PageActions],
  template: `
    <line-frame title="新增地址信息" editable (save)="saveCurrentForm()" (leave)="dismiss()">
      <flow-pick label="所在省" required [value]="form.regoinName" (pick)="openRegion()" />
      <flow-pick label="所在市" required [value]="form.cityName" (pick)="openCity()" />
      <flow-pick label="区/县" required [value]="form.countryName" (pick)="openCounty()" />
      <flow-text label="街道" required [(value)]="form.address" />
      <flow-text label="邮编" required [(value)]="form.postal" />
    </line-frame>
  `,
})
export class areaPage extends ModalLineEditor<NewAddress> {
  private readonly erp = inject(WorkflowProvider);
  private readonly modals = inject(ModalPages);
  private readonly actions = inject(PageActions);

  override form: NewAddress = {};
  readonly checks = [];

  async openRegion() {
    const chosen = await this.modals.open<Chosen<Province>>('regionSelectPage');
    if (chosen?.operation !== 'select' || !chosen.data) return;
    const { c_region_id, name: regoinName } = chosen.data;
    const moved = !same(c_region_id, this.form.c_region_id);
    Object.assign(this.form, { c_region_id, regoinName }, moved && { ...NO_CITY, ...NO_COUNTY });
  }

  async openCity() {
    const { c_region_id: regoinId } = this.form;
    const chosen = await this.modals.open<Chosen<City>>('citySelectPage', { regoinId });
    if (chosen?.operation !== 'select' || !chosen.data) return;
    const { c_city_id, name: cityName } = chosen.data;
    const moved = !same(c_city_id, this.form.c_city_id);
    Object.assign(this.form, { c_city_id, cityName }, moved && NO_COUNTY);
  }

  async openCounty() {
    const { c_city_id: cityId } = this.form;
    const chosen = await this.modals.open<Chosen<City>>('countySelectPage', { cityId });
    if (chosen?.operation !== 'select' || !chosen.data) return;
    const { c_city_id: c_country_id, name: countryName } = chosen.data;
    Object.assign(this.form, { c_country_id, countryName });
  }

  override async saveCurrentForm() {
    const checked = await this.actions.send(() => this.check(), {
      judge: ({ result }) => !same(result, 0),
    });
    if (!checked) return;
    const { c_country_id, address } = this.form;
    const saved = await this.actions.send(() => this.save(), {
      creates: `address ${c_country_id} ${address}`,
    });
    if (saved) await this.page.close({ operation: 'cancel' });
  }

  private check() {
    const { c_region_id: pro, c_city_id: city, c_country_id: county, address } = this.form;
    return this.erp.getCommonUrlInfo<ServerReply>('/api/v1/workflow/employee/check/cLocationInfo', {
      nation: NATION,
      pro,
      city,
      county,
      avenue: address,
    });
  }

  private save() {
    const { c_region_id, c_city_id, c_country_id, address, postal } = this.form;
    return this.erp.postCommonUrlInfo<ServerReply>('/api/v1/workflow/employee/save/cLocationInfo', {
      c_country_id: NATION,
      c_region_id: c_region_id ?? null,
      c_city_id: c_city_id ?? null,
      c_county_id: c_country_id ?? null,
      address1: address ?? null,
      postal: postal ?? null,
    });
  }
}

const NO_CITY = { c_city_id: undefined, cityName: undefined };
const NO_COUNTY = { c_country_id: undefined, countryName: undefined };
