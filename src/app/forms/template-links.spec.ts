import { CardTemplate } from '../models/card-template';
import { ContractTemplateProvider } from '../providers/workflow/contract-template';
import { queryOf, showLinkPage } from './template-links';

const templates = new ContractTemplateProvider();

/** What a tap on a button of a record opens, and with what. */
function opened({ columnList }: CardTemplate, label: string, row: object) {
  const pages: [string, Record<string, unknown>][] = [];
  const push = async (...page: [string, object?]) => !!pages.push(page as (typeof pages)[number]);
  const column = columnList!.find((each) => each.label === label)!;
  void showLinkPage({ push }, column, row as Record<string, unknown>, { isEdit: { a: true } });
  return pages[0];
}

it('opens the list behind a record, whose query arrives as it was', () => {
  const [page, inputs] = opened(templates.FORM_13_0, '电商订单号', { cno: 'A&b=1 +%' });
  expect(page).toBe('ContractCommonPage');
  expect(inputs).toMatchObject({
    URL: '/api/v1/workflow/contractpur/getContractPurDocLines',
    labelDefList: templates.FORM_13_NETORDER,
    isView: {},
    isEdit: { a: true },
  });
  const { t, ...query } = queryOf(inputs['param'] as string);
  expect(query).toEqual({ ids: 'A&b=1 +%' });
  expect(Number(t)).toBeLessThan(1);
});

it('opens a named page with fixed values, members of the record and a longer address', () => {
  const row = { w_flow_instance_id: 812 };
  expect(opened(templates.FORM_CONTRACT_BJCGHTFK, '查看备件付款流程', row)).toMatchObject([
    'WorkflowCommonPage',
    {
      id: 812,
      key: 'process1000360',
      url: 'api/v1/workflow/form/view?w_flow_definite_id=1023&w_flow_instance_id=812',
      callback: 'null',
      URL: '',
    },
  ]);
});
