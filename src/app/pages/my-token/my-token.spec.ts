import { TestBed } from '@angular/core/testing';
import { PageStack } from '../../navigation/page-stack';
import { codeAt } from '../../providers/session/dynamic-password';
import { SessionProvider } from '../../providers/session/session-provider';
import { MyTokenPage } from './my-token';

const popTo = vi.fn();
const wait = (seconds: number) => new Promise<void>((done) => setTimeout(done, seconds * 1000));
/** What this device holds, and how a new one comes. */
let seed: string;
let refreshKey: () => Promise<void>;
let page: MyTokenPage;

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2022, 2, 5, 8, 7, 50) });
  popTo.mockClear();
  seed = 'old';
  refreshKey = async () => void (seed = 'seed');
  TestBed.configureTestingModule({
    providers: [
      { provide: PageStack, useValue: { popTo } },
      {
        provide: SessionProvider,
        useValue: { seed: async () => seed, refreshKey: () => refreshKey() },
      },
    ],
  });
  page = TestBed.runInInjectionContext(() => new MyTokenPage());
});
afterEach(() => vi.useRealTimers());

const shown = () => [page.token, page.second];
const code = (minute: number, of = 'seed') => codeAt(of, new Date(2022, 2, 5, 8, minute));

it('shows three codes for a minute each, then goes back', async () => {
  page.ionViewWillEnter();
  for (const minute of [7, 8, 9]) {
    await vi.advanceTimersByTimeAsync(1);
    expect(shown()).toEqual([code(minute), 59]);
    await vi.advanceTimersByTimeAsync(59_998);
    expect(shown()).toEqual([code(minute), 0]);
    expect(popTo).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
  }
  await vi.advanceTimersByTimeAsync(1);
  expect(popTo).toHaveBeenCalledWith('HomePage');
  expect(shown()).toEqual([code(9), 0]);
  expect(vi.getTimerCount()).toBe(0);
});

it('shows the stored seed’s code while a new seed is late', async () => {
  refreshKey = () => wait(8).then(() => void (seed = 'seed'));
  page.ionViewWillEnter();
  await vi.advanceTimersByTimeAsync(4000);
  expect(page.token).toBe('');
  await vi.advanceTimersByTimeAsync(2000);
  expect(page.token).toBe(code(7, 'old'));
  await vi.advanceTimersByTimeAsync(3000);
  expect(page.token).toBe(code(7));
});

it('shows no code longer than a minute, also after the phone has slept or its clock was set back', async () => {
  page.ionViewWillEnter();
  await vi.advanceTimersByTimeAsync(10_001);
  vi.setSystemTime(new Date(2022, 2, 5, 8, 8, 20));
  await vi.advanceTimersByTimeAsync(1000);
  expect(shown()).toEqual([code(7), 28]);
  vi.setSystemTime(new Date(2022, 2, 5, 8, 12));
  await vi.advanceTimersByTimeAsync(1000);
  expect(shown()).toEqual([code(12), 59]);
  vi.setSystemTime(new Date(2022, 2, 5, 8, 2));
  await vi.advanceTimersByTimeAsync(1000);
  expect(shown()).toEqual([code(2), 59]);
});

it('stops when it is left, also before the seed has come', async () => {
  page.ionViewWillEnter();
  page.ionViewDidLeave();
  await vi.advanceTimersByTimeAsync(1);
  expect(vi.getTimerCount()).toBe(0);

  page.ionViewWillEnter();
  await vi.advanceTimersByTimeAsync(10_001);
  expect(page.second).toBe(49);
  page.ionViewDidLeave();
  expect(vi.getTimerCount()).toBe(0);
  expect(popTo).toHaveBeenCalledTimes(2);
});
