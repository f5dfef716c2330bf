import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, output } from '@angular/core';
import type { AlertInput } from '@ionic/angular';
import { addIcons } from 'ionicons';
import { chevronDown, chevronForward } from 'ionicons/icons';
import { ProductLine } from '../../../components/product-line';
import { AnswerState } from '../../../lists/answer-state';
import { RowButton, RowButtons } from '../../../lists/row-buttons';
import { MproductRow } from '../../../models/products/product';
import { BomAlternative } from '../../../models/products/relations';
import { ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageName } from '../../../navigation/page-registry';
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
  imports: [AnswerState, NgTemplateOutlet, PAGE_PARTS, ProductLine, RowButtons],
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

  /** The dialogs hold a name until it is saved: the next list brings new groups. */
  private readonly newNames = new WeakMap<BomAlternative, AlertInput[]>();

  readonly relation = computed(() => this.list().relation);
  readonly hasGroups = computed(() => this.relation().title === '产品组件');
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
    else if (action === 'remove') void this.delete(...this.relation().remove(row, this.product()));
    else if (action === 'modify') this.open('MproductBomModifyPage', { bomInfo: row });
    else if (action === 'viewDown') void this.stack.push('BomProductPage', this.only(row));
    else this.decide(action === 'verify' ? '审核' : '取消审核', row);
  }

  actOnGroup(action: string, group: BomAlternative) {
    if (action === 'add') this.add.emit(group);
    else if (action === 'rename') void this.modifyBomGroupName(group);
    else {
      const { m_product_id: pid } = this.product();
      void this.delete('deleteBom', { pid, sid: group.m_product_id, group: 'GROUP' });
    }
  }

  async addBomAlternative() {
    const groupid = nextGroup(this.list().groups.map(({ name }) => name));
    const { m_product_id } = this.product();
    await this.send('addBomGroup', { m_product_id, groupid }, '保存失败');
  }

  private async modifyBomGroupName(group: BomAlternative) {
    const inputs = this.newNames.get(group) ?? [{ name: 'name', placeholder: '请输入新的组名' }];
    this.newNames.set(group, inputs);
    const typed = await this.actions.prompt('修改组名', inputs, ({ name }) => {
      if (!name) return '组名不能为空';
      return name.length > 60 ? '输入过长' : undefined;
    });
    if (!typed) return;
    const query = { m_bomalternative_id: group.m_product_id, name: typed['name'] };
    await this.send('modifyBomGroupName', query, '修改失败');
  }

  private async delete(path: string, query: object) {
    if (await this.actions.confirm('是否删除？')) await this.send(path, query, '删除失败');
  }

  /** Originals are decided on at once, everything else with an opinion. */
  private decide(action: '审核' | '取消审核', row: RelationRow) {
    const [path, query] = this.relation().verify(row, this.product());
    if (this.relation().title === '原厂产品') void this.verifyOriginal(action, path, query);
    else {
      const url = `${API}/${path}?${new URLSearchParams(query as Record<string, string>)}`;
      this.open('VerifyProductPage', { url, title: `产品关系${action}`, action });
    }
  }

  private async verifyOriginal(action: '审核' | '取消审核', path: string, query: object) {
    if (!(await this.actions.confirm(`确认${action}？`))) return;
    const status = action === '审核' ? 'V' : 'D';
    await this.send(path, { ...query, status }, `${action}失败`);
  }

  private async send(path: string, query: object, failed: string) {
    const done = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(`${API}/${path}`, '', { ...query }),
      { failed, as: { failed: 'toast' } },
    );
    if (done) void this.list().ask();
  }

  /** A page that changes this relation, and then has it asked for again. */
  private open(name: PageName, inputs: object) {
    const callback = () => void this.list().ask();
    void this.stack.push(name, { ...inputs, fromtab: this.relation().title, callback });
  }

  private only({ m_product_id }: RelationRow) {
    return { inids: String(m_product_id) };
  }
}
