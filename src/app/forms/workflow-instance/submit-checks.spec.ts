import { subtract } from './submit-checks';

it.each([
  [0.3, 0.1, '0.2'],
  [100, '150.5', '-50.5'],
  [500, '120', '380'],
  [2999999.9, '1000.10', '2998999.80'],
])('leaves of %s after %s exactly %s', (a, b, difference) =>
  expect(subtract(a, b)).toBe(difference),
);
