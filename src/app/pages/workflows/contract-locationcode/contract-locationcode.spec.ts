import { ContractLocationcodePage } from './contract-locationcode';

it('shows the terms of each division once, in its own words', () => {
  const page = new ContractLocationcodePage();
  page.projectList = [3, '2', 3, 2, 7, undefined].map((business_division_id, id) => ({
    business_division_id,
    id,
  }));
  page.ngOnInit();
  expect(page.shown.map(({ id }) => id)).toEqual([0, 1, 4, 5]);
  const lasts = page.shown.map((line) =>
    page
      .rowsOf(line)
      .slice(-2)
      .map(([label]) => label),
  );
  expect(lasts).toEqual([
    ['最终用户地址：', '折扣申请理由：'],
    ['是否有现场备机需求：', '现场备机或其他特殊要求说明：'],
    ['合同月份：', '折扣申请理由：'],
    ['合同月份：', '折扣申请理由：'],
  ]);
});
