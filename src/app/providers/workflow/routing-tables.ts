import { PageName } from '../../navigation/page-registry';

export type FlowAction = 'save' | 'submit' | 'back' | 'delete';

/** One server path of a flow's action. */
export interface WorkflowActionUrl {
  action: FlowAction;
  url: string;
}

/** A custom flow: the generic screen shows it with the named form component. */
export interface WorkflowOption {
  key: string;
  component: string;
  haveAttachment: boolean;
  /** With `actions`: the flow is saved and submitted on paths of its own. */
  definite_id?: number;
  actions?: WorkflowActionUrl[];
}

/** A flow with a form page of its own. */
export interface NonCustomPageEntry {
  key: string;
  form: PageName;
  definite_id?: number;
  /** Only that of `submit` is used, and only by forms that are `ROUTED`: all else goes below the `path` of the form. */
  actions?: WorkflowActionUrl[];
}

/** Sending back is a submit with another operation code. */
function actionsBelow(path: string): WorkflowActionUrl[] {
  const url = `/api/v1/workflow/${path}`;
  return [
    { action: 'save', url: `${url}/save` },
    { action: 'submit', url: `${url}/submit` },
    { action: 'back', url: `${url}/submit` },
    { action: 'delete', url: `${url}/delete` },
  ];
}

export const WORKFLOW_OPTIONS: WorkflowOption[] = [
  { key: 'process1000000', component: 'LeaveRequestComponent', haveAttachment: true },
  { key: 'process1000182', component: 'RegularEmployeeApplyComponent', haveAttachment: false },
  { key: 'process1000200', component: 'ProjectOutBuyPayComponent', haveAttachment: true },
  { key: 'process1000360', component: 'PartBuyPayComponent', haveAttachment: true },
  { key: 'process1000160', component: 'ChangePositionComponent', haveAttachment: false },
  { key: 'process1000100', component: 'ExtraworkRequestComponent', haveAttachment: true },
  { key: 'process1000220', component: 'RewardComponent', haveAttachment: true },
  { key: 'process1000380', component: 'RecruitComponent', haveAttachment: true },
  {
    key: 'cost',
    component: 'OutlayComponent',
    haveAttachment: false,
    definite_id: 2,
    actions: actionsBelow('outlay'),
  },
  {
    key: 'bapply',
    component: 'DepartmentPayComponent',
    haveAttachment: true,
    definite_id: 7,
    actions: actionsBelow('deptpay'),
  },
];

/** Look-ups take the first fitting row: two keys stand on two rows each. */
export const non_custom_pageMap: NonCustomPageEntry[] = [
  { key: 'costtp', form: 'costtpApplyPage' },
  { key: 'fixedassetsapproval', form: 'fixedassetsPage' },
  { key: 'fixedassetsapprovalpay', form: 'fixedassetspayPage' },
  { key: 'salarybonuspay', form: 'salaryBonusPayPage' },
  { key: 'externaltrain', form: 'externalTrainPage' },
  { key: 'externaltrainpay', form: 'externalTrainPayPage' },
  { key: 'buloan', form: 'buLoanPage' },
  { key: 'sharepayapp', form: 'sharePayPage' },
  { key: 'travel', form: 'tourReimbursementPage' },
  { key: 'tour', form: 'tourApplyPage' },
  { key: 'demission', form: 'laborPage' },
  { key: 'employee', form: 'employPage' },
  { key: 'project', form: 'projectPage', definite_id: 1, actions: actionsBelow('contract') },
  {
    key: 'project',
    form: 'projectchangePage',
    definite_id: 12,
    actions: actionsBelow('contract'),
  },
  {
    key: 'contractpur',
    form: 'projectpurPage',
    definite_id: 44,
    actions: actionsBelow('contractpur'),
  },
  {
    key: 'contractapproval',
    form: 'contractreviewPage',
    definite_id: 18,
    actions: actionsBelow('contractreviewbg'),
  },
  {
    key: 'contractapproval',
    form: 'contractreviewBgPage',
    definite_id: 58,
    actions: actionsBelow('contractreviewbg'),
  },
  { key: 'tpproject', form: 'tpprojectPage', definite_id: 3, actions: actionsBelow('tpproject') },
  {
    key: 'projectcancel',
    form: 'projectcancelPage',
    definite_id: 43,
    actions: actionsBelow('projectcancel'),
  },
  { key: 'advance', form: 'advancePage', definite_id: 34, actions: actionsBelow('advanceFee') },
  { key: 'clubapp', form: 'clubAppPage', definite_id: 16, actions: actionsBelow('clubapp') },
  { key: 'clubpay', form: 'clubAppPayPage', definite_id: 19, actions: actionsBelow('clubPayApp') },
  { key: 'bidbondpay', form: 'bidBondPayPage' },
  { key: 'emailApply', form: 'emailPage' },
  {
    key: 'businessbuy',
    form: 'businessbuyPage',
    definite_id: 51,
    actions: actionsBelow('businessbuy'),
  },
  {
    key: 'businessenquiry',
    form: 'businessEnquiryPage',
    definite_id: 52,
    actions: actionsBelow('businessenquiry'),
  },
  {
    key: 'laborcontract',
    form: 'laborContractPage',
    definite_id: 53,
    actions: actionsBelow('laborContract'),
  },
  { key: 'newideaspay', form: 'raisedPage', definite_id: 31 },
];

/** These share their key with another flow, so the id alone tells them apart. */
const FOUND_BY_ID = non_custom_pageMap
  .filter(({ key }) => non_custom_pageMap.filter((row) => row.key === key).length > 1)
  .map(({ definite_id }) => String(definite_id));

/** The page that starts a new flow; empty for a custom flow. */
export function getNonCustomPage(key: string) {
  return non_custom_pageMap.find((row) => row.key === key)?.form ?? '';
}

/** The page of an existing flow; empty for a custom flow. */
export function getNonCustomPage20181012(key: string | null, definite_id: number | string) {
  const byId = FOUND_BY_ID.includes(String(definite_id));
  const row = non_custom_pageMap.find((each) =>
    byId ? each.definite_id === Number(definite_id) : each.key === key,
  );
  return row?.form ?? '';
}

/** Two custom flows are saved as a plain record, on paths of their own. */
export function isPlainRecord(definite_id: unknown): definite_id is number {
  return WORKFLOW_OPTIONS.some((row) => row.actions && row.definite_id === definite_id);
}

/** The path of an action in the rows of either table; a row without ids never fits. */
export function actionUrl(
  rows: (WorkflowOption | NonCustomPageEntry)[],
  definite_id: unknown,
  action: FlowAction,
) {
  const row = rows.find(
    (each) => each.definite_id !== undefined && each.definite_id === definite_id,
  );
  const url = row?.actions?.find((each) => each.action === action)?.url;
  if (!url) throw new Error('该流程不支持此操作');
  return url;
}
