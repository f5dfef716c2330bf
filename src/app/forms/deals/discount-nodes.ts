import { WFlowNoteoper } from '../../models/flow';

/** Where the discount is looked at. */
const zk_tasks = [
  'MA事业部助理审核',
  '备件经理/技术主管审核',
  'MA技术经理审核',
  'MA事业部助理再次确认',
  'PS部门经理审核',
  'IS事业部助理',
  'IS事业部总监审核',
  'SW部门经理审核',
  'SW事业部助理',
  'SW事业部总监审核',
  'MS事业部助理审核',
  'MS事业部总监审核',
  'Dorvan服务交付确认',
  'Dorvan总经理审核',
  'Selumo总经理审核',
  '事业部助理',
  '事业部经理审核',
  '销售修改',
  '销售运营专员审核',
  '销售运营管理专员知晓',
  '节点1',
  '销售经理审批',
  '区域销售总经理审批',
  '销售总监审批',
  '总经理审批',
  'MA事业部审核',
  'IS事业部审核',
  'SW事业部审核',
  'MS事业部审核',
  'Selumo事业部审核',
  'Dorvan事业部审核',
  '销售运营经理确认',
  'CFO大金额加批',
  '其他事业部',
];

/** Marks those nodes in a flow's history, which goes back to the server as it then is. */
export function markDiscountNodes(history: WFlowNoteoper[]) {
  for (const entry of history)
    if (zk_tasks.includes(entry.task_NAME ?? '')) entry.task_NAME += '_折扣';
}
