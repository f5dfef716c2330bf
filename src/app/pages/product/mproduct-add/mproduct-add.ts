import { Component, OnInit, inject } from '@angular/core';
import { LineFrame } from '../../../forms/line-frame';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { mayDiscard } from '../../../forms/unsaved-line';
import { Check } from '../../../models/checks';
import { Code, same } from '../../../models/codes';
import { MproductRow, ProductCategory, SKUS, ValueName } from '../../../models/products/product';
import { ServerReply } from '../../../models/server-reply';
import { Messages } from '../../../navigation/messages';
import { PageActions } from '../../../navigation/page-actions';
import { GuardedPage, PageStack } from '../../../navigation/page-stack';
import { Categories, ProductLookups } from '../../../providers/products/product-lookups';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { choiceOf, typed } from '../product-filters';

const API_CHECK = '/api/v1/mproduct/checkMProduct';
const API_SAVE = '/api/v1/mproduct/save';

/** "0" stands for nothing chosen. */
const formOf = (row: Partial<MproductRow>) => ({
  m_product_id: row.m_product_id ?? '',
  pname: row.name ?? '',
  // Lists name it, the form's own record holds its code.
  mptype: ['服务', 'S'].includes(row.producttype ?? '') ? 'S' : 'I',
  category: row.m_product_category_id || '0',
  subcategory: row.m_product_subcategory_id || '0',
  kind: row.kind || '0',
  brand: row.make || '0',
  pnum: row.sku || '0',
  maptype: row.m_ATTRIBUTE_ID || '0',
  munits: row.m_UNITS_MEASUREMENT || '0',
  releasedate: row.releasedatestr ?? '',
  eoldate: row.eoldatestr ?? '',
  desc: row.description ?? '',
  creater: row.createdname ?? '',
  created: row.createdstr ?? '',
  updater: row.updatedname ?? '',
  updated: row.updatedstr ?? '',
});

type ProductForm = ReturnType<typeof formOf>;

const dayStart = (day: string) => day && `${day.slice(0, 10)} 00:00:00`;

const bodyOf = (form: ProductForm) => ({
  m_product_id: form.m_product_id,
  name: form.pname,
  producttype: form.mptype,
  m_product_category_id: form.category,
  m_product_subcategory_id: form.subcategory,
  kind: form.kind,
  make: form.brand,
  sku: form.pnum,
  m_ATTRIBUTE_ID: form.maptype,
  m_UNITS_MEASUREMENT: form.munits,
  releasedate: dayStart(form.releasedate),
  eoldate: dayStart(form.eoldate),
  description: form.desc,
});

const chosen =
  (member: keyof ProductForm) =>
  (form: ProductForm): boolean =>
    !!form[member] && !same(form[member], 0);

const CHECKS: Check<ProductForm>[] = [
  ['pname', '请输入产品代号!'],
  [chosen('mptype'), '请选择所属类别!'],
  [chosen('category'), '请选择大类!'],
  [chosen('subcategory'), '请选择小类！'],
  [chosen('kind'), '请选择分类！'],
  [chosen('brand'), '请选择品牌！'],
  [chosen('pnum'), '请选择识别码！'],
  ['desc', '请输入描述！'],
  [
    ({ releasedate, eoldate }) =>
      !releasedate || !eoldate || releasedate.slice(0, 10) < eoldate.slice(0, 10),
    '发布日期不能大于结束日期!',
  ],
];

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
  private readonly stack = inject(PageStack);
  private readonly messages = inject(Messages);
  private readonly actions = inject(PageActions);
  private readonly lookups = inject(ProductLookups);

  /** The product to change, or the one that a new product is like. */
  productInfo?: MproductRow;
  operation = '';

  form = formOf({});
  private unchanged = '';
  private categories?: Categories;
  private subcategories?: ProductCategory[];
  private kinds?: ValueName[];
  private attributes?: ValueName[];
  private units?: ValueName[];

  readonly rows = this.formRows();

  ngOnInit() {
    const row = { ...this.productInfo };
    this.form = formOf(this.updating ? row : { ...row, m_product_id: '', name: '' });
    this.unchanged = JSON.stringify(this.form);
    void this.lookups.categories().then((categories) => {
      this.categories = categories;
      this.changed('category');
    });
    void this.lookups.kinds().then((kinds) => (this.kinds = kinds));
    void this.lookups.attributes().then((attributes) => (this.attributes = attributes));
    void this.lookups.units().then((units) => (this.units = units));
  }

  canLeave() {
    return JSON.stringify(this.form) === this.unchanged || mayDiscard(this.messages);
  }

  changed(member: string) {
    const { category, subcategory } = this.form;
    if (member === 'category')
      this.subcategories = this.categories?.subcategoriesOf(category, subcategory);
  }

  /** Only what the server does not know yet is saved. */
  async save() {
    if (!this.actions.check(this.form, CHECKS)) return;
    const { pname: mpname, category, brand: make, pnum: sku, m_product_id } = this.form;
    const query = { mpname, m_product_category_id: category, make, sku, m_product_id };
    const known = await this.actions.once(
      () =>
        this.erp.postCommonUrlInfo<ServerReply & { product?: MproductRow }>(API_CHECK, '', query),
      () => this.actions.toast('查询产品是否重复失败'),
    );
    if (known?.result === 'success') await this.send();
    else if (known?.result === 'error') this.actions.alert('已存在该种产品');
    else if (known?.result === 'exists' && known.product) await this.takeUp(known.product);
  }

  private async send() {
    const saved = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_SAVE, bodyOf(this.form)),
      { failed: '保存失败', as: { failed: 'toast' } },
    );
    if (!saved) return;
    this.unchanged = JSON.stringify(this.form);
    if (this.stack.top === 'MproductAddPage') await this.stack.pop();
  }

  /** The user looks at it and saves again. */
  private async takeUp(discarded: MproductRow) {
    if (!(await this.actions.confirm('存在先前废弃产品，是否使用？'))) return;
    this.form = formOf(discarded);
    this.changed('category');
  }

  private get updating() {
    return this.operation === 'update';
  }

  private formRows(): RecordRow<ProductForm>[] {
    const required = true;
    const byId = { required, valueKey: 'id' };
    const day = typed<ProductForm>({ kind: 'date', from: '2010-01-01' });
    const TYPES: { value: Code; text: string }[] = [
      { value: 'I', text: '产品' },
      { value: 'S', text: '服务' },
    ];
    const when = () => this.updating;
    return [
      ['产品代号', 'pname', typed({ required })],
      ['所属类别', 'mptype', { options: TYPES, required }],
      ['大类', 'category', choiceOf(() => this.categories?.categories, byId)],
      ['小类', 'subcategory', choiceOf(() => this.subcategories, byId)],
      ['分类', 'kind', choiceOf(() => this.kinds, { required })],
      ['品牌', 'brand', choiceOf(() => this.categories?.brands, byId)],
      ['识别码', 'pnum', choiceOf(SKUS, { required })],
      ['产品属性', 'maptype', choiceOf(() => this.attributes)],
      ['产品计量单位', 'munits', choiceOf(() => this.units)],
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
