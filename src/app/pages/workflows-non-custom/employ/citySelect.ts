import { Component, inject } from '@angular/core';
import { Code } from '../../../models/codes';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { NameList } from './nameList';
import { citiesOf } from './cities';

/** Chooses a city of a province. */
@Component({
  selector: 'page-city-select',
  imports: [NameList],
  template: `
    <name-list
      title="所在市"
      none
      emptyTap="leaves-anytime"
      [empty]="regoinId ? '没有符合条件的城市' : '请先选择所在省'"
      [list]="cities"
    />
  `,
})
export class citySelectPage {
  private readonly erp = inject(WorkflowProvider);
  regoinId?: Code;

  readonly cities = citiesOf(this.erp, () => ({ c_region_id: this.regoinId }));
}
