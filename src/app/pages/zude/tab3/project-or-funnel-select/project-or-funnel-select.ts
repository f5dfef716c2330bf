import { Component, inject } from '@angular/core';
import { PickList } from '../../../../lists/pick-list';
import { SearchList } from '../../../../lists/search-list';
import { Code } from '../../../../models/codes';
import { PageReply } from '../../../../models/server-reply';
import { ModalPage } from '../../../../navigation/modal-pages';
import { PageActions } from '../../../../navigation/page-actions';
import { ZudeProvider } from '../../../../providers/zude/zude-provider';

const API_queryProjectOrFunnelList = '/api/v1/event/queryProjectOrFunnelList';

export interface ZudeProjectOrFunnelRow {
  /** 1: a project, 2: a sales opportunity. */
  type: Code;
  id: Code;
  no: string;
  name: string;
  bpartner_name: string;
}

/** What the page closes with. */
export type ChosenProjectOrFunnel =
  { operation: 'cancel' } | { operation: 'select'; selectInfo: ZudeProjectOrFunnelRow };

/** Finds the project or the sales opportunity that a piece of work was for, by its number. */
@Component({
  selector: 'page-project-or-funnel-select',
  imports: [PickList],
  providers: [PageActions],
  template: `
    <pick-list
      waits
      title="项目或者商机选择"
      placeholder="请输入完整项目号或者商机号"
      cancel="keep"
      empty="没有这个项目号或者商机号，请核实是否完整"
      [list]="list"
      (confirm)="modalPage.close({ operation: 'select', selectInfo: $event })"
      (leave)="modalPage.close({ operation: 'cancel' })"
    >
      <ng-template let-row>
        <strong>{{ row.no }}</strong>({{ row.name }})({{ row.bpartner_name }})
      </ng-template>
    </pick-list>
  `,
})
export class ProjectOrFunnelSelectPage {
  private readonly zude = inject(ZudeProvider);
  private readonly page = inject(PageActions);
  readonly modalPage = inject<ModalPage<ChosenProjectOrFunnel>>(ModalPage);

  readonly list = new SearchList<ZudeProjectOrFunnelRow>(
    (page, keyword) => {
      type Reply = PageReply<ZudeProjectOrFunnelRow>;
      const query = { keyword, ...page };
      return this.zude.getCommonUrlInfo<Reply>(API_queryProjectOrFunnelList, query);
    },
    '请输入完整项目号或者商机号后查询',
    (text) => this.page.toast(text),
  );
}
