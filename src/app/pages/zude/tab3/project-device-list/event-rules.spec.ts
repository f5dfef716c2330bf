import { refusalOf } from './event-rules';

it.each([
  ['P2001W', 'P****W'],
  ['P2A01X', 'P****W'],
  ['PW', 'P****W'],
  ['Q2001W', undefined],
  ['S1BC02', undefined],
  ['S1ZC02', undefined],
  ['S1B902', '不允许开报修单'],
  ['S1B9Z', '不允许开报修单'],
  ['S1B9ZC', undefined],
  ['S1BB02', undefined],
  ['S1b902', undefined],
  ['S2001', undefined],
])('decides by the project %s', (project_num, refusal) => {
  const told = refusalOf({ id: 1, n_locationcode_id: 2, project_num });
  if (refusal) expect(told).toContain(refusal);
  else expect(told).toBeUndefined();
});
