import { CUSTOM_ELEMENTS_SCHEMA, Component, inject } from '@angular/core';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { defineCustomElement } from '@ionic/core/components/ion-select.js';
import { ProductLine } from '../../../components/product-line';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { Code, same } from '../../../models/codes';
import { MproductRow } from '../../../models/products/product';
import { PageReply, ServerReply, rowsIn } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { ProductLookups } from '../product-lookups';
import {
  Choices,
  Option,
  RelationSetup,
  offering,
  setupOf,
  skuOptions,
  subcategoryOf,
} from './relation-setup';

defineCustomElement();

const API = '/api/v1/mproduct';

interface Choice {
  member: keyof Choices;
  any: string;
  options: Option[];
}

/** Adds products to one relation of another product, one after the other. */
@Component({
  selector: 'page-mproduct-select',
  imports: [IonSelectOption, PAGE_PARTS, PickList, ProductLine],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  templateUrl: './mproduct-select.html',
  styleUrl: './mproduct-select.scss',
  providers: [PageActions],
})
export class MproductSelectPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);
  readonly stack = inject(PageStack);

  fatherProduct!: MproductRow;
  /** The relation. */
  fromtab = '';
  /** The group that is added to, and its name; empty outside of groups. */
  m_product_id: Code = '';
  name = '';
  /** Products that other relations hold. */
  notids = '';
  callback?: (fromtab: string) => void;

  readonly choices: Choice[] = [
    { member: 'category', any: '所有大类', options: [] },
    { member: 'subcategory', any: '所有小类', options: [] },
    { member: 'brand', any: '所有品牌', options: [] },
    { member: 'sku', any: '所有识别码', options: [] },
  ];
  private readonly categories = inject(ProductLookups).categories();
  private setup?: RelationSetup;
  readonly same = same;

  readonly list = new PagedList(
    20,
    async (page, filter) => {
      // The relation says what the first question is narrowed by, and with it the following pages.
      if (!this.setup) Object.assign(filter, await this.initUI());
      const { type, nosku } = this.setup!;
      const { keyword, brand, category, subcategory, sku } = filter;
      return this.erp.getCommonUrlInfo<PageReply<MproductRow>>(`${API}/popProductList`, {
        keyword: keyword.toUpperCase(),
        brand,
        category,
        subcategory,
        parentid: this.fatherProduct.m_product_id,
        sku,
        nosku,
        notids: this.notids,
        type,
        ...page,
      });
    },
    { keyword: '', category: '0', subcategory: '0', brand: '0', sku: '0' } as Choices & {
      keyword: string;
    },
  );

  isLocked({ member }: Choice) {
    return !this.setup || this.setup.locked.includes(member);
  }

  change({ member }: Choice, value: Code) {
    const { filter } = this.list;
    // Presets come here, too.
    if (same(filter[member], value)) return;
    Object.assign(filter, { [member]: value });
    if (member === 'category') {
      filter.subcategory = subcategoryOf(value, this.fatherProduct);
      this.offerSubcategories();
    }
    void this.list.reload();
  }

  async addProduct({ m_product_id: id }: MproductRow) {
    const { m_product_id, name } = this;
    const query = {
      id,
      pid: this.fatherProduct.m_product_id,
      type: this.setup!.type,
      ...(m_product_id
        ? { group: 'GROUP', name, m_bomalternative_id: m_product_id }
        : { m_bomalternative_id: -1 }),
    };
    const added = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(`${API}/popProductAdd`, '', query),
      {
        done: '添加成功',
        failed: '保存失败',
        as: { done: 'toast', failed: 'toast' },
        creates: `relation ${query.type} ${query.pid} ${id}`,
      },
    );
    // After a refusal, the rows stay with the one that is chosen.
    if (!added) return;
    void this.list.reload();
    this.callback?.(this.fromtab);
  }

  /** What has failed here is asked for again with the list. */
  private async initUI() {
    if (!this.categories.value && !(await this.categories.ask()))
      throw new Error(this.categories.failure);
    const member = await this.firstMember();
    const setup = setupOf(this.fromtab, this.fatherProduct, member);
    const { presets } = setup;
    this.setup = setup;
    Object.assign(this.list.filter, presets);
    const { categories, brands } = this.categories.lists!;
    const [category, , brand, sku] = this.choices;
    const like = member ?? this.fatherProduct;
    category.options = offering(categories, presets.category, like.m_product_category_name);
    brand.options = offering(brands, presets.brand, like.bandname);
    sku.options = offering(skuOptions(setup.skus), presets.sku, like.sku_str);
    this.offerSubcategories();
    return presets;
  }

  private async firstMember() {
    const { m_product_id: id } = this;
    if (!id || this.fromtab !== '产品组件') return undefined;
    const members = this.erp.getCommonUrlInfo<MproductRow[]>(`${API}/listModifyKids`, { id });
    return rowsIn(await members)[0] as MproductRow | undefined;
  }

  private offerSubcategories() {
    const { category, subcategory } = this.list.filter;
    const { subcategories } = this.categories.lists!;
    this.choices[1].options = offering(
      subcategories.filter(({ parent_id }) => same(parent_id, category)),
      subcategory,
      this.fatherProduct.m_product_subcategory_name,
    );
  }
}
