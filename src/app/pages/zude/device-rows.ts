import { RecordRow } from '../../forms/record-rows';
import { same } from '../../models/codes';
import { Asset, ServiceProject } from '../../models/service/ticket';

/** A device in service. */
export const DEVICE_ROWS: RecordRow<Asset>[] = [
  ['设备型号:', 'asset_model'],
  ['设备SN:', 'asset_sn'],
  ['设备描述:', 'asset_desc'],
  ['厂商:', 'asset_make'],
  ['签约客户:', 'asset_contract_cust_name'],
  ['归属客户:', 'asset_cust_name3'],
  ['使用客户:', 'asset_cust_name'],
  ['设备大类:', 'asset_type'],
  ['设备中类:', 'asset_type_mid'],
  ['设备小类:', 'asset_type_sub'],
  ['服务开始时间:', 'asset_start'],
  ['服务结束时间:', 'asset_end'],
  ['设备所在省份:', 'area_province'],
  ['设备所在地区:', 'area_city'],
  ['服务管辖地:', 'service_area'],
  ['所属区域:', 'area_name'],
  ['销售区域:', 'sale_area'],
  ['设备地址:', 'asset_addr'],
];

/** The project under which a device is serviced. */
export const PROJECT_ROWS: RecordRow<ServiceProject>[] = [
  ['项目号:', 'loc_num'],
  ['项目类型:', 'loc_type'],
  ['项目名称:', 'loc_name'],
  ['VIP客户:', ({ isvip }) => (same(isvip, 1) ? '是' : '否')],
  ['是否代表Ravaz:', 'iskav'],
  ['项目描述:', 'loc_desc'],
];
