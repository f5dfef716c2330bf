import { firstMissing } from '../../../models/checks';
import { openForm } from '../../../forms/testing';
import { employPage } from './employ';
import { formerEmployee, withoutFormer } from './formerEmployee';
import { NewHire, OLDER_CHECKS } from './newHire';

const named = { lastname: '潘', firstname: '晓雨', company_id: 1, division_id: 2 };
const placed: NewHire = { ...named, h_position_id: 3, manager_id: 4 };

it.each<[string | undefined, NewHire, string[]]>([
  ['请选择公司!', { ...placed, company_id: 0 }, []],
  ['请填写员工餐补标准', { ...placed, meal: '' }, ['MEAL']],
  ['请填写车辆运行费试用期标准', { ...placed, traffic_subsidies: '无' }, ['TRAFFIC_SUBSIDIES']],
  [undefined, { ...placed, traffic_subsidies: 0 }, ['TRAFFIC_SUBSIDIES']],
  [undefined, { ...placed, traffic_subsidies: '120元' }, ['TRAFFIC_SUBSIDIES']],
  ['请选择汇报关系', placed, ['WFORM_REPORT_TYPE']],
  [undefined, placed, ['REPORT_TYPE']],
  ['请选择最高学历', { ...placed, employ_nature: '1' }, ['EDU_EDIT']],
  ['请输入毕业学校', { ...placed, employ_nature: '3' }, ['EDU_EDIT']],
  [undefined, { ...placed, employ_nature: '2' }, ['EDU_EDIT']],
])('asks "%s"', (text, record, open) => {
  const right = (column: string) => ({ view: true, edit: open.includes(column) });
  expect(firstMissing(record, OLDER_CHECKS, right)).toBe(text);
});

const moved = { departmentname: '', h_org_relation_id: '17', org_FULL_PATH: '新/路径' };

it.each([
  ['another division clears the department', 3, 7, { ...moved, division_id: 7 }],
  ['another company clears both', 1, 7, { ...moved, company_id: 7, division_id: '' }],
  ['the same company changes nothing', 1, '1', {}],
] as const)('%s', async (_case, level, h_ORG_ID, changes) => {
  const forms = { ...placed, departmentname: '现场服务组', h_org_relation_id: '5' };
  const data = { h_ORG_ID, name: '新', h_RELATION_ID: '17', org_FULL_PATH: '新/路径' };
  const { page } = await openForm(
    employPage,
    { forms: { ...forms } },
    { operation: 'select', data },
  );
  await page.querySelectCompany(level);
  expect(page.forms).toMatchObject({ ...forms, ...changes });
});

it('goes back to the record as it came, under the key that a save has brought', async () => {
  const forms = { lastname: '潘', prepare_computer: 'Y', is_computer: 'Y' };
  const { page } = await openForm(employPage, { forms });
  Object.assign(page.forms!, { lastname: '番', meal: '20', W_FORM_PEOPLE_ID: 5 });
  page.perpare = ['prepare_doorcard'];
  page.reset();
  expect(page.forms).toEqual({ ...forms, meal: '', W_FORM_PEOPLE_ID: 5 });
  expect(page['getFormParam']()).toMatchObject({
    prepare_computer: '',
    prepare_doorcard: 'Y',
    is_computer: 'Y',
  });
});

it('is unchanged for somebody who has only tapped while it was on its way', async () => {
  const forms = { lastname: '潘', prepare_computer: 'Y' };
  const { page } = await openForm(employPage, { forms, action: [{ name: 'save' }] });
  Object.assign(page, { instinceInfo: undefined, actions: [], perpare: [] });
  page.changes.start();
  await page.ngOnInit();
  expect(page.changes.none).toBe(true);
});

it('rids a saved account of the line break that no field shows, and leaves two mailboxes two', async () => {
  const forms = { erp_account: 'panxiaoyu\n', email: 'a@zivar.example\nb@zivar.example' };
  const { page } = await openForm(employPage, { forms, action: [{ name: 'save' }] });
  expect(page['getFormParam']()).toMatchObject({ ...forms, erp_account: 'panxiaoyu' });
  expect(page.changes.none).toBe(true);
});

const known = '901|ZY901|潘 |晓雨|8002|F|1988-08-12 00:00:00|137|||2012-07-02|someday|上海市'.split(
  '|',
);

it('takes over what is known of a former employee', () => {
  expect(formerEmployee(known)).toMatchObject({
    lastname: '潘 ',
    gender: '1',
    birthday: '1988-08-12',
    last_joindate: '2012-07-02',
    last_departure_date: '',
    homeaddrdssname: '上海市',
    work_status: '2',
  });
  expect(formerEmployee(Object.assign([...known], { 5: 'X' }))).not.toHaveProperty('gender');
});

it.each([
  ['a new flow', {}, ''],
  ['one that was saved for the former employee', { h_people_id: 901 }, ''],
  ['one for somebody else', { h_people_id: 77 }, 77],
])('with another ID number, %s is no longer for them', (_case, loaded, h_people_id) => {
  const record = { ...formerEmployee(known), ...withoutFormer(formerEmployee(known), loaded) };
  expect(record).toMatchObject({
    h_people_id,
    h_people_id_old: '',
    mobilephone: '',
    firstname: '晓雨',
    gender: '1',
    work_status: '1',
  });
});
