import { TestBed } from '@angular/core/testing';
import { PhonePose } from './phone';
import { Push, messageOf } from './push';

it('hands a notification on in its platform’s layout', () => {
  const android = { rawData: { extra: { msg_type: 'zude', badge: '5' } } };
  expect(messageOf(android, true)).toEqual({ extras: { msg_type: 'zude', badge: '5' } });
  const ios = { rawData: { extra: { msg_type: 'zude', aps: { badge: 5 } } } };
  expect(messageOf(ios, false)).toEqual({ msg_type: 'zude', aps: { badge: 5 } });
  expect(messageOf({}, true)).toEqual({ extras: {} });
});

it('asks once more for an alias that the service may have refused', () => {
  vi.useFakeTimers();
  const pose: PhonePose = {};
  (window as { phonePose?: PhonePose }).phonePose = pose;
  const push = TestBed.inject(Push);
  void push.deleteAlias();
  void push.setAlias('li');
  vi.advanceTimersByTime(60_000);
  expect(pose.calls!.map(({ name }) => name)).toEqual([
    'push.deleteAlias',
    'push.setAlias',
    'push.setAlias',
  ]);
  vi.useRealTimers();
  delete (window as { phonePose?: PhonePose }).phonePose;
});
