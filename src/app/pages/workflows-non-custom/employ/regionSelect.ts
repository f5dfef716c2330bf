import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PageReply } from '../../../models/server-reply';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { NameList } from './nameList';

/** The only nation whose places the server knows. */
export const NATION = 153;

export interface Province {
  c_region_id: number;
  name: string;
}

/** Chooses a province. */
@Component({
  selector: 'page-region-select',
  imports: [NameList],
  template: `<name-list title="所在省" emptyTap="leaves-anytime" [list]="provinces" />`,
})
export class regionSelectPage {
  private readonly erp = inject(WorkflowProvider);

  readonly provinces = new PagedList<Province>(
    25,
    ({ count, posStart }, name) =>
      this.erp.getCommonUrlInfo<PageReply<Province>>('/api/v1/workflow/employee/regionIndex', {
        name,
        count,
        posStart,
        c_country_id: NATION,
      }),
    '',
  );
}
