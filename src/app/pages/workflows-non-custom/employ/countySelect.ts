import { Component, inject } from '@angular/core';
import { Code } from '../../../models/codes';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { NameList } from './nameList';
import { citiesOf } from './cities';

/** Chooses a county of a city. */
@Component({
  selector: 'page-county-select',
  imports: [NameList],
  template: `
    <name-list
      title="区/县"
      none
      emptyTap="leaves-anytime"
      [empty]="cityId ? '没有符合条件的区/县' : '请先选择所在市'"
      [list]="counties"
    />
  `,
})
export class countySelectPage {
  private readonly erp = inject(WorkflowProvider);
  cityId?: Code;

  readonly counties = citiesOf(this.erp, () => ({ c_city_id: this.cityId }));
}
