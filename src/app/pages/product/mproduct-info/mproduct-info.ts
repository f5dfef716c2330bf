import { Component, OnInit, inject } from '@angular/core';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { TabSlides } from '../../../lists/tab-slides';
import { TabStrip } from '../../../lists/tab-strip';
import { same } from '../../../models/codes';
import { MproductRow } from '../../../models/products/product';
import { BomAlternative, BomInfo } from '../../../models/products/relations';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { RelationList } from './relation-list';
import { RelationTab } from './relation-tab';
import { RELATIONS, Relation, RelationRow } from './relations';

const PRODUCT_ROWS: RecordRow<MproductRow>[] = [
  ['产品代号', 'name'],
  ['所属类别', 'producttype'],
  ['大类', 'm_product_category_name'],
  ['小类', 'm_product_subcategory_name'],
  ['分类', 'kindName'],
  ['品牌', 'bandname'],
  ['识别码', 'sku_str'],
  ['产品属性', 'm_attribute_str'],
  ['产品计量单位', 'm_units_measurement_str'],
  ['产品发布日期', 'releasedatestr'],
  ['产品结束日期', 'eoldatestr'],
  ['描述', 'description'],
  ['创建人', 'createdname'],
  ['创建日期', 'createdstr'],
  ['修改人', 'updatedname'],
  ['修改日期', 'updatedstr'],
  ['审核人', 'verifiedbyname'],
  ['审核日期', 'verifiedstr'],
];

/** The company's own brand: its products stand for those of other makers. */
const OWN_BRAND = 'MORVEL';

/** A product, with all that it has to do with others. */
@Component({
  selector: 'page-mproduct-info',
  imports: [PAGE_PARTS, RecordRows, RelationTab, TabSlides, TabStrip],
  templateUrl: './mproduct-info.html',
  styleUrl: './mproduct-info.scss',
  providers: [PageActions],
})
export class MproductInfoPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly stack = inject(PageStack);
  private readonly actions = inject(PageActions);

  product_info!: MproductRow;
  /** Its relations may be changed. */
  editable = false;

  readonly menus = ['产品', ...RELATIONS.map(({ title }) => title)];
  tab = 0;
  readonly rows = PRODUCT_ROWS;
  readonly lists = RELATIONS.map((relation) => {
    const { list, query } = relation;
    return new RelationList(relation, () =>
      this.erp.getCommonUrlInfo<RelationRow[] | BomInfo>(`/api/v1/mproduct/${list}`, {
        ...query,
        id: this.product_info.m_product_id,
      }),
    );
  });

  /** All at once: what one of them may be given depends on the others. */
  ngOnInit() {
    for (const list of this.lists) void list.ask();
  }

  /** What stood above it may have changed what is shown, whatever came of its requests. */
  ionViewWillEnter() {
    void this.lists[this.tab - 1]?.renew();
  }

  mayChange({ relation }: RelationList) {
    const { bandname } = this.product_info;
    return this.editable && (relation.kind !== 'original' || bandname === OWN_BRAND);
  }

  async viewUp() {
    const fathers = this.listOf('use');
    const came = await this.actions.once(
      () => fathers.ask(),
      () => undefined,
    );
    if (!came) return;
    const own = fathers.rows.filter(({ isverified }) => same(isverified, 0));
    const inids = own.map(({ m_product_id }) => m_product_id).join();
    if (inids) void this.stack.push('BomProductPage', { inids });
    else this.actions.alert('该产品无上级信息!');
  }

  /** The page above stays open, and has the relation asked for again after each product. */
  async addTo(list: RelationList, group?: BomAlternative) {
    const { title } = list.relation;
    const others = list.relation.others.map((other) => this.listOf(other));
    // What they hold is not offered.
    for (const other of others) await this.actions.need(other);
    void this.stack.push('MproductSelectPage', {
      fatherProduct: this.product_info,
      fromtab: title,
      m_product_id: group?.m_product_id ?? '',
      name: group?.name ?? '',
      notids: others.flatMap(({ productIds }) => productIds).join(),
      callback: () => void list.ask(),
    });
  }

  private listOf(kind: Relation['kind']) {
    return this.lists.find(({ relation }) => relation.kind === kind)!;
  }
}
