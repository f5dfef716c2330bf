import { Changes } from './unsaved';

interface Payment {
  pay?: unknown;
  lines?: object[] | null;
  sum?: number;
}

function payment() {
  const record: Payment = { pay: 5, lines: [{ pn: 'A1', isShow: false }] };
  const changes = new Changes(() => record);
  return { record, changes };
}

it.each<[string, boolean, (record: Payment, changes: Changes) => unknown]>([
  ['a typed amount', false, (record) => (record.pay = '6')],
  [
    'a typed amount that the page sums up',
    false,
    (record, changes) => {
      record.pay = '6';
      changes.own(() => (record.sum = 6));
    },
  ],
  ['a line that was removed', false, (record) => record.lines!.pop()],
  ['the amount typed again', true, (record) => (record.pay = '5')],
  ['an empty field that was entered and left', true, (record) => (record.sum = '' as never)],
  ['a list that holds nothing', true, (record) => Object.assign(record, { more: [] })],
  ['a line that was unfolded', true, (record) => Object.assign(record.lines![0], { isShow: true })],
  [
    'what the list behind a field was searched for',
    true,
    (record) => Object.assign(record, { dialogSearches: [{ sql: 'title', value: '华' }] }),
  ],
  ['a sum that the page works out', true, (record, changes) => changes.own(() => (record.sum = 5))],
  [
    'what was saved',
    true,
    (record, changes) => {
      record.pay = '6';
      changes.settle();
    },
  ],
  [
    'what was typed while it was being saved',
    false,
    (record, changes) => {
      record.pay = '6';
      const sent = structuredClone(record);
      record.pay = '67';
      changes.settle(sent);
    },
  ],
  [
    'a list that was saved by itself',
    true,
    (record, changes) => {
      record.lines = null;
      changes.settlePart('lines');
    },
  ],
  [
    'an amount beside a list that was saved by itself',
    false,
    (record, changes) => {
      Object.assign(record, { lines: null, pay: '6' });
      changes.settlePart('lines');
    },
  ],
])('%s: nothing would be lost is %s', (_case, none, change) => {
  const { record, changes } = payment();
  changes.start();
  change(record, changes);
  expect(changes.none).toBe(none);
});

it('starts with what stands when the user comes', () => {
  const { record, changes } = payment();
  record.pay = 7;
  expect(changes.none).toBe(true);
  changes.start();
  expect(changes.none).toBe(true);
});
