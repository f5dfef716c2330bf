import { expect, type APIResponse, type Page } from '@playwright/test';
import { md5 } from '../dev-server/replies';
import { BROWSER_DEVICE, type Employee } from '../dev-server/seed-accounts';
import type { ShortMessage } from '../dev-server/sms';
import type { Account } from '../dev-server/types';
import type { PhoneEvent, PhonePose } from '../src/app/device/phone';
import { same } from '../src/app/models/codes';
import type { TokenReply } from '../src/app/models/server-reply';
import { SETTINGS } from '../src/app/settings';

/** An account as its test knows it: the seed stays with the server. */
export type TestAccount = Omit<Account, 'seed'>;

/** An employee of the test's own, registered and with this device bound unless told otherwise. */
export function freshAccount(page: Page, options: Partial<Employee> = {}): Promise<TestAccount> {
  return reply(page.request.post('/control/accounts', { data: options }));
}

/** The code that was last sent to this employee's phone. */
export async function smsCode(page: Page, { username }: TestAccount): Promise<string> {
  const sent = await reply<ShortMessage[]>(page.request.get(`/control/accounts/${username}/sms`));
  return sent.at(-1)?.code ?? '';
}

/** Makes the browser pass for a phone; to be called before the app is opened. */
export async function posePhone(page: Page, pose: Omit<PhonePose, 'calls' | 'fire'>) {
  await page.addInitScript((given) => Object.assign(window, { phonePose: given }), pose);
}

/** Takes away what the oldest phones lack that the app runs on; to be called before it is opened. */
export async function poseOldBrowser(page: Page) {
  await page.addInitScript(() => {
    const newer: [object, ...string[]][] = [
      [HTMLElement.prototype, 'inert'],
      [CanvasRenderingContext2D.prototype, 'filter'],
      [Array.prototype, 'toSorted', 'toReversed', 'toSpliced', 'with'],
      [Set.prototype, 'union', 'intersection', 'difference', 'isSubsetOf'],
      [Object, 'groupBy'],
      [Map, 'groupBy'],
      [Array, 'fromAsync'],
      [Promise, 'withResolvers', 'try'],
      [URL, 'canParse', 'parse'],
      [AbortSignal, 'any', 'timeout'],
      [Response.prototype, 'bytes'],
      [window, 'Iterator', 'OffscreenCanvas', 'scheduler', 'navigation'],
    ];
    for (const [owner, ...names] of newer) {
      for (const name of names) Reflect.deleteProperty(owner, name);
    }
  });
}

/** Has the posed phone say something: its back key was pressed, a page is to be opened. */
export async function fire(page: Page, event: PhoneEvent, payload?: unknown) {
  await page.evaluate((given) => (window as { phonePose?: PhonePose }).phonePose!.fire!(...given), [
    event,
    payload,
  ] as const);
}

/** What the app has asked of the posed phone, oldest first. */
export const phoneCalls = (page: Page) =>
  page.evaluate(() => (window as { phonePose?: PhonePose }).phonePose!.calls!);

/** Opens the app as on a device that holds nothing but the consent and the given values. */
export async function openApp(
  page: Page,
  stored: Record<string, string | number | undefined> = {},
) {
  // Any small file of the same origin will do to reach its storage.
  await page.goto('/assets/i18n/zh.json');
  await page.evaluate(
    (values) => {
      localStorage.clear();
      for (const [key, value] of Object.entries(values)) {
        if (value !== undefined) localStorage.setItem(`zivarovu.${key}`, JSON.stringify(value));
      }
    },
    { firstRun: 'agree', ...stored },
  );
  await page.goto('/');
}

/** Opens the app as this employee left it after signing in, without the way through the sign-in page. */
export async function signIn(page: Page, { username, password, organisations }: TestAccount) {
  const api = '/dive4/api/v1';
  const signedIn = await reply<TokenReply>(
    page.request.post(`${api}/user/login/mobile`, {
      data: {
        name: username,
        phone_password: password,
        ad_org_id: organisations[0].ad_org_id,
        ad_client_id: SETTINGS.clientId,
        imei: BROWSER_DEVICE,
      },
    }),
  );
  expect(signedIn.result, signedIn.message).toBe(1);
  const headers = { Authorization: signedIn.token! };
  const { key } = await reply<{ key: string }>(
    page.request.post(`${api}/system/refreshKey`, { headers }),
  );
  await openApp(page, {
    dive4_token: signedIn.token?.split(' ')[1],
    dive4_refresh_token: signedIn.refresh_token?.split(' ')[1],
    dive4_seed: key,
    username,
    password: md5(password),
    bind_dev: 1,
    my_token_show: signedIn.show,
    jpush_receive: signedIn.receive,
  });
}

async function reply<Body>(request: Promise<APIResponse>): Promise<Body> {
  const answer = await request;
  expect(answer, answer.url()).toBeOK();
  return answer.json();
}

/** A loosened server's values as the expected ones are written, where they mean the same: "5" for 5, nothing for "". */
function likened(actual: unknown, expected: unknown): unknown {
  if (!expected || typeof expected !== 'object') return same(actual, expected) ? expected : actual;
  if (!actual || typeof actual !== 'object' || 'asymmetricMatch' in expected) return actual;
  const members = Object.entries(expected).map(([name, one]) => [
    name,
    likened((actual as Record<string, unknown>)[name], one),
  ]);
  return Array.isArray(actual)
    ? actual.map((row, index) => likened(row, (expected as unknown[])[index] ?? row))
    : { ...actual, ...Object.fromEntries(members) };
}

/** What was sent or is held has the expected members; of loosened servers' values, only their meaning counts. */
export function expectMembers(actual: unknown, expected: Record<string, unknown> | unknown[]) {
  expect(process.env['LOOSE'] ? likened(actual, expected) : actual).toMatchObject(expected);
}
