import { RecordText } from '../../lists/record-lines';
import { TreeLayout, decorate } from '../../lists/tree';
import { Code } from '../../models/codes';
import {
  CodeName,
  codeName,
  qualityArray,
  stateColour,
  testresultArray,
} from '../../models/logistics/codes';
import { InOutLine, ShipmentLine } from '../../models/logistics/slip';
import { ServerReply, rowsIn } from '../../models/server-reply';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';

const API_showinoutline = '/api/v1/delivery/searchList';

/** A line of a slip, with what its page adds. */
export interface SlipLine extends InOutLine {
  /** The name of its state, from the table that the page was given. */
  statusName?: string;
  /** It can be returned. */
  modify?: boolean;
  /** It can be shipped. */
  hasCheckbox?: boolean;
  /** Its parcel may be insured … */
  isBjShow?: boolean;
  /** … and is: "1", is not: "0", or nobody has said so yet. */
  ISBJ?: string;
}

const bracketed = (text?: string) => (text ? `(${text})` : '');

const TEXTS: RecordText<SlipLine>[][] = [
  [
    ['', ({ no }) => `资产编号${no ?? ''}`, 'red'],
    ['', ({ statusName }) => bracketed(statusName), ({ status }) => stateColour(status)],
    ['', ({ testresult }) => bracketed(codeName(testresultArray, testresult))],
  ],
  [
    ['产品号：', 'm_product_name'],
    ['序列号:', 'sn'],
  ],
  [
    ['发货库房:', 'm_warehouse_name'],
    ['库位:', 'm_locator_name'],
    ['数量:', 'qty'],
    ['成色:', ({ quality }) => codeName(qualityArray, quality)],
  ],
  [['产品描述:', 'product_description']],
];

const SLIP_TREE = { children: 'sunList', indented: true } as const;

/** The lines of a slip, to look at. */
export const inoutLineInfo: TreeLayout<SlipLine> = {
  ...SLIP_TREE,
  treeType: 'inoutLineInfo',
  texts: TEXTS,
};

/** While the slip is being edited. */
export const inoutLineInfo2: TreeLayout<SlipLine> = {
  ...SLIP_TREE,
  treeType: 'inoutLineInfo2',
  tap: 'itemClick2',
  texts: [
    [
      ['', ({ no }) => `资产编号${no ?? ''}`, 'red'],
      ['库位:', 'm_locator_name'],
      ['产品号：', 'm_product_name'],
      ['序列号:', 'sn'],
    ],
    [
      ['入库日期:', 'datepo'],
      ['备注:', 'description'],
    ],
  ],
  buttons: [['退回', 'back', ({ firstNode, modify }) => firstNode && modify]],
};

const INSURED: Record<string, string> = { '': '保价设置', '0': '不保价', '1': '保价' };

/** To choose what is shipped. */
export const inoutLineInfo3: TreeLayout<SlipLine> = {
  ...SLIP_TREE,
  treeType: 'inoutLineInfo3',
  texts: TEXTS,
  tick: { box: ({ firstNode, hasCheckbox }) => firstNode && hasCheckbox, action: 'checkClick' },
  note: {
    text: ({ firstNode, hasCheckbox, isBjShow, ISBJ = '' }) =>
      firstNode && hasCheckbox && isBjShow ? (INSURED[ISBJ] ?? '') : '',
    action: 'ISBJ',
  },
};

/** The lines of a parcel that has left. */
export const orderLines2: TreeLayout<ShipmentLine> = {
  ...SLIP_TREE,
  treeType: 'orderLines2',
  texts: [
    [
      ['', ({ no }) => `资产编号${no ?? ''}`, 'red'],
      ['产品名:', 'm_product_name'],
    ],
    [
      ['序列号：', 'sn'],
      ['产品描述：', 'product_description'],
    ],
    [['备注:', 'description']],
  ],
};

/** The lines of a slip as the nodes of a tree, with the names of their states. */
export async function linesOfSlip(
  erp: WorkflowProvider,
  inoutId: Code,
  layout: TreeLayout<SlipLine>,
  states: CodeName[],
  own: (line: SlipLine) => Partial<SlipLine> = () => ({}),
) {
  const query = { searchContent: 'inoutline', inoutId, GRIDID: 400502 };
  const reply = await erp.getCommonUrlInfo<ServerReply & { list?: SlipLine[] }>(
    API_showinoutline,
    query,
  );
  return decorate(rowsIn(reply, 'list'), layout, (line) => ({
    statusName: codeName(states, line.status),
    ...own(line),
  }));
}
