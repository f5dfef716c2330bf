import { Component, OnInit, inject } from '@angular/core';
import { LineFrame } from '../../../forms/line-frame';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { Code, nameOf } from '../../../models/codes';
import { MproductRow, SKUS } from '../../../models/products/product';
import { ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { GuardedPage } from '../../../navigation/page-stack';
import { Changes } from '../../../navigation/unsaved';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { choiceOf, typed } from '../product-filters';
import { ProductLookups } from '../product-lookups';
import { CHECKS, ProductForm, bodyOf, formOf, rowOf } from './product-form';

const API_CHECK = '/api/v1/mproduct/checkMProduct';
const API_SAVE = '/api/v1/mproduct/save';

/** Makes a new product after an existing one, or changes one. */
@Component({
  selector: 'page-mproduct-add',
  imports: [LineFrame, RecordRows],
  template: `
    <line-frame title="产品信息" editable (save)="save()">
      <record-rows [rows]="rows" [record]="form" (changed)="changed($event)" />
    </line-frame>
  `,
  providers: [PageActions],
})
export class MproductAddPage implements OnInit, GuardedPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);
  private readonly lookups = inject(ProductLookups);

  /** The product to change, or the one that a new product is like. */
  productInfo?: MproductRow;
  operation = '';
  /** Hears how a list shows what was saved: the user may come back to the form before the list has come again. */
  saved?: (row: MproductRow) => void;

  form = formOf({});
  readonly changes = new Changes(() => this.form);
  private readonly categories = this.lookups.categories();
  private readonly kinds = this.lookups.kinds();
  private readonly attributes = this.lookups.attributes();
  private readonly units = this.lookups.units();

  readonly rows = this.formRows();

  ngOnInit() {
    const row = { ...this.productInfo };
    this.form = formOf(this.updating ? row : { ...row, m_product_id: '', name: '' });
    for (const list of [this.categories, this.kinds, this.attributes, this.units]) void list.ask();
  }

  changed(member: string) {
    if (member === 'category') this.categories.categoryChanged();
  }

  /** Only what the server does not know yet is saved. */
  async save() {
    if (!this.actions.check(this.form, CHECKS)) return;
    const { pname: mpname, category, brand: make, pnum: sku, m_product_id } = this.form;
    const query = { mpname, m_product_category_id: category, make, sku, m_product_id };
    const missing = () => this.actions.toast('查询产品是否重复失败');
    const known = await this.actions.once(
      () =>
        this.erp.postCommonUrlInfo<(ServerReply & { product?: MproductRow }) | null>(
          API_CHECK,
          '',
          query,
        ),
      missing,
    );
    if (known === null) missing();
    if (known?.result === 'success') await this.send();
    else if (known?.result === 'error') this.actions.alert('已存在该种产品');
    else if (known?.result === 'exists' && known.product) await this.takeUp(known.product);
    else if (known?.message) this.actions.alert(known.message);
  }

  private async send() {
    const saved = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_SAVE, bodyOf(this.form)),
      { failed: '保存失败', as: { failed: 'toast' } },
    );
    if (!saved) return;
    this.saved?.(this.row);
    this.changes.settle();
    await this.actions.leave();
  }

  /** The user looks at it and saves again. */
  private async takeUp(discarded: MproductRow) {
    if (!(await this.actions.confirm('存在先前废弃产品，是否使用？'))) return;
    this.form = formOf(discarded);
    this.changed('category');
  }

  private get row() {
    const { categories, brands, subcategories } = this.categories.lists ?? {};
    const { category, subcategory, kind, brand, pnum, maptype, munits } = this.form;
    return rowOf(this.form, {
      m_product_category_name: nameOf(category, categories, 'id', 'name'),
      m_product_subcategory_name: nameOf(subcategory, subcategories, 'id', 'name'),
      bandname: nameOf(brand, brands, 'id', 'name'),
      kindName: nameOf(kind, this.kinds.value, 'value', 'name'),
      sku_str: nameOf(pnum, SKUS, 'value', 'name'),
      m_attribute_str: nameOf(maptype, this.attributes.value, 'value', 'name'),
      m_units_measurement_str: nameOf(munits, this.units.value, 'value', 'name'),
    });
  }

  private get updating() {
    return this.operation === 'update';
  }

  private formRows(): RecordRow<ProductForm>[] {
    const required = true;
    const byId = { required, valueKey: 'id' };
    const day = typed<ProductForm>({ kind: 'date' });
    const TYPES: { value: Code; text: string }[] = [
      { value: 'I', text: '产品' },
      { value: 'S', text: '服务' },
    ];
    const when = () => this.updating;
    return [
      ['产品代号', 'pname', typed({ required })],
      ['所属类别', 'mptype', { options: TYPES, required }],
      ['大类', 'category', choiceOf(() => this.categories.categories, byId)],
      [
        '小类',
        'subcategory',
        choiceOf(
          ({ category, subcategory }) => this.categories.subcategoriesOf(category, subcategory),
          byId,
        ),
      ],
      ['分类', 'kind', choiceOf(this.kinds, { required })],
      ['品牌', 'brand', choiceOf(() => this.categories.brands, byId)],
      ['识别码', 'pnum', choiceOf(SKUS, { required })],
      ['产品属性', 'maptype', choiceOf(this.attributes)],
      ['产品计量单位', 'munits', choiceOf(this.units)],
      ['产品发布日期', 'releasedate', day],
      ['产品结束日期', 'eoldate', day],
      ['描述', 'desc', typed({ kind: 'area', required })],
      ['创建人', 'creater', { when }],
      ['创建日期', 'created', { when }],
      ['修改人', 'updater', { when }],
      ['修改日期', 'updated', { when }],
    ];
  }
}
