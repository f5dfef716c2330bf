import { TestBed } from '@angular/core/testing';
import type { AlertButton } from '@ionic/angular';
import { PlainClient } from '../../auth/token-interceptor';
import { PhonePose } from '../../device/phone';
import { AlertChoices, AlertText, Messages } from '../../navigation/messages';
import { AppUpgrade, versionCheck } from './app-upgrade';

const versions: [string | null | undefined, string | undefined, boolean][] = [
  ['1.2.4', '1.2.3', true],
  ['1.10.0', '1.9.9', true],
  ['2.0.0', '1.9.9', true],
  ['1.9.9', '2.0.0', false],
  ['1.2.3', '1.2.3', false],
  ['1.x.4', '1.2.3', true],
  ['1..2', '1.0.1', true],
  ['1.2', '1.1.0', false],
  ['1.2.3.4', '1.2.3', false],
  ['', '1.2.3', false],
  [undefined, undefined, false],
  [null, '1.2.3', false],
];
it.each(versions)('takes %s for newer than %s: %s', (latest, installed, newer) => {
  expect(versionCheck(latest, installed)).toBe(newer);
});

describe('the upgrade', () => {
  const APK = 'https://erp.example/app.apk';
  type ShownAlert = AlertText & AlertChoices & { header?: string; open: boolean };

  function setUp(pose: Partial<PhonePose>, must_update: string, ios_url = 'itms-services://app') {
    const phone: PhonePose = {
      installed: true,
      ...pose,
      answers: {
        'device.appVersion': '1.0.0',
        'files.temporary': (name: string) => `file:///own/${name}`,
        'transfer.download': undefined,
        'opener.open': undefined,
        'browser.openOutside': undefined,
        ...pose.answers,
      },
    };
    (window as { phonePose?: PhonePose }).phonePose = phone;
    const rows = [
      { name: 'ios_version', description: '1.0.1' },
      { name: 'android_version', description: '1.0.1' },
      { name: 'ios_url', description: ios_url },
      { name: 'android_url', description: APK },
      { name: 'must_update', value: must_update },
    ];
    const alerts: ShownAlert[] = [];
    const toasts: unknown[] = [];
    const alert = async (text: AlertText, choices: AlertChoices = {}) => {
      const shown = { ...text, ...choices, open: true, dismiss: () => (shown.open = false) };
      alerts.push(shown);
      return shown;
    };
    const messages = { alert, toast: (text: unknown) => toasts.push(text) };
    TestBed.configureTestingModule({
      providers: [
        { provide: Messages, useValue: messages },
        { provide: PlainClient, useValue: { send: async () => ({ body: rows }) } },
      ],
    });
    const calls = () => phone.calls!.filter(({ name }) => /^(transfer|opener|browser)/.test(name));
    /** Taps the alert's last button; tells whether the alert would stay. */
    const confirm = ({ buttons }: ShownAlert) => {
      const { handler } = buttons!.at(-1) as AlertButton;
      return handler!(undefined) === false;
    };
    return { alerts, toasts, calls, confirm, upgrade: TestBed.inject(AppUpgrade) };
  }

  afterEach(() => delete (window as { phonePose?: PhonePose }).phonePose);

  it('hands the package to the installer and ends the progress alert', async () => {
    const download = (_url: string, _file: string, options: { progress: Progress }) => {
      for (const loaded of [0, 995, 1000]) options.progress(loaded, 1000);
    };
    const world = setUp({ android: true, answers: { 'transfer.download': download } }, '0');
    await world.upgrade.offerUpgrade();
    const [question] = world.alerts;
    expect(question).toMatchObject({ subTitle: '发现新版本,是否立即升级？', closable: true });
    expect(world.confirm(question)).toBe(false);

    await vi.waitFor(() => expect(world.alerts[1]?.open).toBe(false));
    expect(world.alerts[1]).toMatchObject({ header: '下载进度：99%', buttons: ['后台下载'] });
    expect(world.calls().map(({ name, args }) => [name, args[0], args[1]])).toEqual([
      ['transfer.download', APK, 'file:///own/erp-app.apk'],
      ['opener.isOurs', 'file:///own/erp-app.apk', undefined],
      ['opener.open', 'file:///own/erp-app.apk', 'application/vnd.android.package-archive'],
    ]);
    expect([world.alerts.length, world.toasts]).toEqual([2, []]);
  });

  const failures: [string, Record<string, unknown>, string, string][] = [
    [
      'a failed download',
      { 'transfer.download': new Error('offline') },
      'fileTransfer:{"message":"offline"}',
      'transfer.download',
    ],
    [
      'a package that somebody else has signed',
      { 'opener.isOurs': false },
      '安装失败：安装包的签名与本应用不一致',
      'opener.isOurs',
    ],
    [
      'a package that cannot be opened',
      { 'opener.open': new Error('没有可用的安装程序') },
      '安装失败：没有可用的安装程序',
      'opener.open',
    ],
  ];
  it.each(failures)('asks again after %s when it is forced', async (_name, answers, text, last) => {
    const world = setUp({ android: true, answers }, '1');
    await world.upgrade.offerUpgrade();
    world.confirm(world.alerts[0]);
    await vi.waitFor(() => expect(world.alerts).toHaveLength(3));
    const [question, progress, again] = world.alerts;
    expect(progress).toMatchObject({ buttons: [], open: false });
    expect(again).toMatchObject({ subTitle: '发现新版本,请立即升级？', closable: false });
    expect(again.buttons).toHaveLength(question.buttons!.length);
    expect(world.toasts).toEqual([text]);
    expect(world.calls().at(-1)!.name).toBe(last);
  });

  it('leaves a forced question open on iOS, which opens the address', async () => {
    const world = setUp({ ios: true }, '1');
    await world.upgrade.offerUpgrade();
    expect(world.confirm(world.alerts[0])).toBe(true);
    expect(world.calls()).toEqual([{ name: 'browser.openOutside', args: ['itms-services://app'] }]);
  });

  it('names the store when there is no address', async () => {
    const world = setUp({ ios: true }, '1', '');
    await world.upgrade.offerUpgrade();
    expect(world.alerts[0].subTitle).toBe('发现新版本,请去app store下载更新');
  });
});

type Progress = (loaded: number, total: number) => void;
