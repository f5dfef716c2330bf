import { Component, computed, inject, input, output } from '@angular/core';
import type { AlertInput } from '@ionic/angular';
import { addIcons } from 'ionicons';
import { chevronDown, chevronForward } from 'ionicons/icons';
import { ProductLine } from '../../../components/product-line';
import { AnswerState } from '../../../lists/answer-state';
import { NearRows } from '../../../lists/near-rows';
import { RowButton, RowButtons } from '../../../lists/row-buttons';
import { Code } from '../../../models/codes';
import { MproductRow } from '../../../models/products/product';
import { BomAlternative, BomProduct } from '../../../models/products/relations';
import { ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { RelationList } from './relation-list';
import { RelationRow, nextGroup } from './relations';

addIcons({ 'chevron-down': chevronDown, 'chevron-forward': chevronForward });

const API = '/api/v1/mproduct';

const GROUP_BUTTONS: RowButton<BomAlternative>[] = [
  ['修改', 'rename'],
  ['新建', 'add'],
  ['删除', 'remove', ({ subList }) => !subList.length],
];

/** One relation of a product, with everything that may be done with it. */
@Component({
  selector: 'relation-tab',
  imports: [AnswerState, NearRows, PAGE_PARTS, ProductLine, RowButtons],
  templateUrl: './relation-tab.html',
  styleUrls: ['../product-row.scss', './relation-tab.scss'],
})
export class RelationTab {
  private readonly erp = inject(WorkflowProvider);
  private readonly stack = inject(PageStack);
  private readonly actions = inject(PageActions);

  readonly list = input.required<RelationList>();
  readonly product = input.required<MproductRow>();
  readonly editable = input(false);
  /** A product is to be added, to a group if one is given. */
  readonly add = output<BomAlternative | undefined>();

  /** Names that the server did not take, by the group: the next dialog starts with them. */
  private readonly newNames = new Map<Code, AlertInput[]>();

  readonly relation = computed(() => this.list().relation);
  readonly hasGroups = computed(() => this.relation().kind === 'component');
  readonly groupButtons = GROUP_BUTTONS;
  readonly buttons = computed<RowButton<RelationRow>[]>(() => {
    const { buttons } = this.relation();
    const mayGroup = this.hasGroups() && this.product().sku !== 'CFC';
    return mayGroup ? [...buttons, ['新建组', 'addGroup']] : buttons;
  });

  showDetail({ m_product_id, name }: RelationRow, type: 'g' | 's') {
    void this.stack.push('MproductShowDetailPage', { m_product_id, name, type });
  }

  act(action: string, row: RelationRow) {
    if (action === 'add') this.add.emit(undefined);
    else if (action === 'addGroup') void this.addBomAlternative();
    else if (action === 'remove')
      void this.delete(row, ...this.relation().remove(row, this.product()));
    else if (action === 'modify') {
      const callback = () => {
        const { bomproducttype, bomqty, bomqtymin, bomqtymax, bomqtyinc } = row;
        this.list().change(row, { bomproducttype, bomqty, bomqtymin, bomqtymax, bomqtyinc });
      };
      void this.stack.push('MproductBomModifyPage', { bomInfo: row as BomProduct, callback });
    } else if (action === 'viewDown') void this.stack.push('BomProductPage', this.only(row));
    else void this.decide(action === 'verify', row);
  }

  actOnGroup(action: string, group: BomAlternative) {
    if (action === 'add') this.add.emit(group);
    else if (action === 'rename') void this.modifyBomGroupName(group);
    else {
      const { m_product_id: pid } = this.product();
      const query = { pid, sid: group.m_product_id, group: 'GROUP' };
      void this.delete(group, 'deleteBom', query);
    }
  }

  async addBomAlternative() {
    const list = this.list();
    const { m_product_id } = this.product();
    const request = async () => {
      // The group that was made last has to be counted, too.
      if (!(await list.ready())) throw new Error(list.failure);
      const groupid = nextGroup(list.groups.map(({ name }) => name));
      return this.post('addBomGroup', { m_product_id, groupid });
    };
    await this.send(list, request, '保存失败', `group of ${m_product_id}`);
  }

  private async modifyBomGroupName(group: BomAlternative) {
    const { m_product_id: id } = group;
    const inputs = this.newNames.get(id) ?? [{ name: 'name', placeholder: '请输入新的组名' }];
    this.newNames.delete(id);
    const typed = await this.actions.prompt('修改组名', inputs, ({ name }) => {
      if (!name) return '组名不能为空';
      return name.length > 60 ? '输入过长' : undefined;
    });
    if (!typed) return;
    const query = { m_bomalternative_id: id, name: typed['name'] };
    const request = () => this.post('modifyBomGroupName', query);
    if (!(await this.send(group, request, '修改失败'))) this.newNames.set(id, inputs);
  }

  private async delete(row: RelationRow, path: string, query: object) {
    if (!(await this.actions.confirm('是否删除？'))) return;
    await this.send(row, () => this.post(path, query), '删除失败');
  }

  /** Originals are decided on at once, everything else with an opinion. */
  private decide(approve: boolean, row: RelationRow) {
    const action = approve ? '审核' : '取消审核';
    const [path, query] = this.relation().verify(row, this.product());
    if (this.relation().kind !== 'original') {
      const url = `${API}/${path}?${new URLSearchParams(query as Record<string, string>)}`;
      const decided = (isverified2: string) => this.list().change(row, { isverified2 });
      const title = `产品关系${action}`;
      return this.stack.push('VerifyProductPage', { url, title, action, decided });
    }
    const status = approve ? 'V' : 'D';
    return this.verifyOriginal(row, action, path, { ...query, status });
  }

  private async verifyOriginal(row: RelationRow, action: string, path: string, query: object) {
    if (!(await this.actions.confirm(`确认${action}？`))) return;
    await this.send(row, () => this.post(path, query), `${action}失败`);
  }

  /** Nothing covers the page meanwhile; a second tap on the same row does nothing, also in a list that has come anew. */
  private async send(
    tapped: RelationList | RelationRow,
    request: () => Promise<ServerReply>,
    failed: string,
    creates = '',
  ) {
    const row = tapped instanceof RelationList ? tapped : keyOf(tapped);
    if (this.actions.isBusyWith(row)) return false;
    const traits = { failed, as: { failed: 'toast' }, indicator: false, row, creates } as const;
    const done = await this.actions.send(request, traits);
    if (done) void this.list().ask();
    // It may be done all the same.
    else void this.list().renew();
    return !!done;
  }

  private post(path: string, query: object) {
    return this.erp.postCommonUrlInfo<ServerReply>(`${API}/${path}`, '', { ...query });
  }

  private only({ m_product_id }: RelationRow) {
    return { inids: String(m_product_id) };
  }
}

/** Of a line, a relation or a group. */
const keyOf = ({ bomid, m_equivalence_id, m_product_alias_id, m_product_id }: RelationRow) =>
  [bomid, m_equivalence_id, m_product_alias_id, m_product_id].join();
