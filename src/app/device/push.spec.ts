import { messageOf } from './push';

it('hands a notification on in its platform’s layout', () => {
  const android = { rawData: { extra: { msg_type: 'zude', badge: '5' } } };
  expect(messageOf(android, true)).toEqual({ extras: { msg_type: 'zude', badge: '5' } });
  const ios = { rawData: { extra: { msg_type: 'zude', aps: { badge: 5 } } } };
  expect(messageOf(ios, false)).toEqual({ msg_type: 'zude', aps: { badge: 5 } });
  expect(messageOf({}, true)).toEqual({ extras: {} });
});
