import { TestBed } from '@angular/core/testing';
import { AppState } from '../state';
import { WaitingMessage } from './waiting-message';

afterEach(() => (AppState.JPUSH_MESSAGE = ''));

it('waits on when its page did not come, but never in the place of a newer one', async () => {
  const message = TestBed.inject(WaitingMessage);
  AppState.JPUSH_MESSAGE = '{"id":1}';
  await message.open(async () => false);
  expect(message.fields).toMatchObject({ id: 1 });

  let fail!: () => void;
  const older = message.open(() => new Promise((resolve) => (fail = () => resolve(false))));
  AppState.JPUSH_MESSAGE = '{"id":2}';
  await message.open(async () => true);
  fail();
  await older;
  expect(message.fields).toBeUndefined();
});

it.each(['{', 'null'])('reads nothing in %s', (text) => {
  AppState.JPUSH_MESSAGE = text;
  expect(TestBed.inject(WaitingMessage).fields?.id).toBeUndefined();
});
