/*
 * Code lists for the condition, quality, asset type and invoice of stock items.
 */
import { choices } from '../options';

/** How an item has been tested. */
export const CONDITIONS = choices(['未测试', '好', '坏', '不确定']);
/**
 * GOOD and BROKEN are the positions of 好 and 坏 in CONDITIONS, counted from 0.
 */
export const GOOD = '1';
export const BROKEN = '2';
export const QUALITIES = choices(
  [
    '一成新',
    '二成新',
    '三成新',
    '四成新',
    '五成新',
    '六成新',
    '七成新',
    '八成新',
    '九成新',
    '全新',
  ],
  1,
);
export const ASSET_TYPES = choices(['备件', '固定资产', '借用设备', '客户资产'], 1);
export const INVOICES = choices(['增值税专用发票', '增值税普通发票', '无发票'], 1);
