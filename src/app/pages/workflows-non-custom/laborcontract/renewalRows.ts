import { RecordRow, RowTraits } from '../../../forms/record-rows';
import { YES_NO } from '../../../models/codes';
import type { laborContractPage } from './laborContract';
import type { Renewal } from './renewal';

type Row = [member: keyof Renewal, older: string, newer: string, traits?: RowTraits<Renewal>];

const DONE = [
  { value: '0', text: '是' },
  { value: '1', text: '否' },
];
const TYPES = [
  { value: '2', text: '固定期限合同' },
  { value: '7', text: '无固定期限合同' },
];
const DAY = { kind: 'date', from: '2016-01-01' } as const;

/** The rows of the record in its layout. One without a caption does not stand there. */
export function renewalRows(page: laborContractPage): RecordRow<Renewal>[] {
  const named = (list: string) => ({ options: () => page.options(list), textKey: 'name' });
  const rows: Row[] = [
    ['employeeno', '工号', '员工编号'],
    ['peopleName', '姓名', '姓名'],
    ['peoplelevel', '员工性质', '员工性质', named('peopleLevelList')],
    ['ehr_COMPANY_TEXT', '', '法人公司'],
    ['divisionName', '所属事业部', '一级部门'],
    ['departmentName', '部门', '二级部门'],
    ['ehr_DEPT_03_TEXT', '', '三级部门'],
    ['ehr_DEPT_04_TEXT', '', '四级部门'],
    ['positionName', '岗位', '职位名称', { kind: 'area' }],
    ['joindate', '入职日期', '入职时间'],
    ['seniority', '到目前为止的司龄', '司龄'],
    ['ehr_DATE_START', '', '本期合同开始时间'],
    ['ehr_DATE_END', '', '本期合同终止时间'],
    ['idtype', '本期劳动合类型', '合同类型', { options: TYPES }],
    ['dataStart', '本期劳动合同期限', '续签合同开始时间', { ...DAY, begin: 'ehr_DATE_END' }],
    [
      'dataEnd',
      '至',
      '续签合同终止时间',
      { ...DAY, begin: ({ dataStart, ehr_DATE_END }) => dataStart || ehr_DATE_END },
    ],
    ['hisInfo', '已经到期的劳动合同期限', ''],
    ['renewal', '是否续签:', '直接上级:', { options: YES_NO, required: true }],
    ['ehr_HQ_EMP', '', '员工本人:', { options: YES_NO, required: true }],
    ['finished', '是否续签完成:', '', { options: DONE, required: true }],
    ['leftDate', '计划离职时间', '', { ...DAY, required: true }],
    ['leftType', '处理结果选择:', '', { ...named('leftTypeList'), required: true }],
  ];
  const { version } = page;
  const shown = rows.filter(([, older, newer]) =>
    version === '0' ? older : version === '2020' ? newer : older && newer,
  );
  return shown.map(([member, older, newer, traits]) => {
    const column = columnOf(member);
    // An unknown layout has no captions of its own.
    const label = version === '0' ? older : version === '2020' || older === newer ? newer : '';
    // The older layout has one row for both dates of the period.
    const right =
      version === '0' && member === 'dataEnd'
        ? { right: () => page.right('dataStart', 'dataEnd') }
        : {};
    return [label, member, { column, ...right, ...traits }];
  });
}

const columnOf = (member: string) => (member.startsWith('ehr_') ? member.toUpperCase() : member);
