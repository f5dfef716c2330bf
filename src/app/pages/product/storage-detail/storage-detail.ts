import { Component, OnInit, inject } from '@angular/core';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { TabSlides } from '../../../lists/tab-slides';
import { TabStrip } from '../../../lists/tab-strip';
import { TreeLayout } from '../../../lists/tree';
import { TreeDisplayComponent } from '../../../lists/tree-display';
import { InventoryItem } from '../../../models/products/inventory';
import { rowsIn } from '../../../models/server-reply';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { moneyText } from '../../../pipes/money';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_INVENTORY_SHOW_STRUTS = '/api/v1/mproduct/showStruts';

const money = (member: keyof InventoryItem) => (item: InventoryItem) =>
  moneyText(item[member], '¥');

const ROWS: RecordRow<InventoryItem>[] = [
  ['资产编号', 'no'],
  ['上级资产编号', 'pno'],
  ['产品代号', 'm_product_name'],
  ['序列号', 'sn'],
  ['库房', 'm_warehouse_name'],
  ['库位', 'm_locator_name'],
  ['产品描述', 'product_description'],
  ['备件说明', 'ndescription'],
  ['备件状态', 'testresult'],
  ['成色', 'quality'],
  ['备件更新时间', 'updated_str'],
  ['项目号', 'project_num'],
  ['采购原因', 'doc_subtype'],
  ['采购到货日期', 'datepostr'],
  ['报修日期', 'dateguaranteestr'],
  ['客户件', 'iscustom'],
  ['资产类型', 'asset_type_str'],
  ['备注', 'description'],
  ['采购币种', 'currency_ID'],
  ['采购成本价', money('cost')],
  ['当前成本价', money('curcost')],
  ['最终结算价', money('settleprice')],
  ['未税价', money('wsj')],
  ['发票类型', 'invoice_type'],
  ['已定价', 'iscostset'],
  ['已结算', 'issettled'],
  ['实际库存数', 'qty'],
  ['可用库存数', 'quantity'],
  ['库存状态', 'invstatus'],
  ['大类', 'm_product_category_name'],
  ['小类', 'm_product_subcategory_name'],
  ['识别码', 'sku'],
  ['测试日期', 'tested'],
];

const STRUCTURE: TreeLayout<InventoryItem> = {
  treeType: 'storage-struts',
  children: 'subList',
  silent: true,
  texts: [
    [
      ['资产编号：', 'no'],
      ['产品代号：', 'm_product_name'],
      ['序列号：', 'sn'],
    ],
    [
      ['库房：', 'm_warehouse_name'],
      ['库位：', 'm_locator_name'],
    ],
    [['产品描述：', 'product_description']],
    [
      ['当前成本价：', money('cost')],
      ['最终结算价：', money('settleprice')],
    ],
  ],
};

/** An item of the stock, and the machine that it belongs to. */
@Component({
  selector: 'page-storage-detail',
  imports: [AnswerState, PAGE_PARTS, RecordRows, TabSlides, TabStrip, TreeDisplayComponent],
  templateUrl: './storage-detail.html',
  styleUrl: './storage-detail.scss',
})
export class StorageDetailPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);

  info!: InventoryItem;

  readonly menus = ['库存详情', '整机结构'];
  tab = 0;
  readonly rows = ROWS;
  readonly layouts = [STRUCTURE];
  readonly structure = new Answer(async () => {
    const { n_inventory_id: inventoryid, no } = this.info;
    const reply = await this.erp.getCommonUrlInfo<{ inventoryList?: InventoryItem[] }>(
      API_INVENTORY_SHOW_STRUTS,
      { inventoryid, no },
    );
    return rowsIn(reply, 'inventoryList');
  });

  ngOnInit() {
    void this.structure.ask();
  }
}
