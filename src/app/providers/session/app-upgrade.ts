import { Injectable, inject } from '@angular/core';
import { PlainClient } from '../../auth/token-interceptor';
import { BrowserWindow } from '../../device/browser-window';
import { DeviceInfo } from '../../device/device-info';
import { FileOpener } from '../../device/file-opener';
import { FileTransfer } from '../../device/file-transfer';
import { Files } from '../../device/files';
import { Messages, readable } from '../../navigation/messages';
import { AppState } from '../../state';

const API_VERSION = '/api/v1/user/version';
const PACKAGE_TYPE = 'application/vnd.android.package-archive';

const COMMON_ROWS = ['ios_version', 'ios_url', 'android_url'];

/** One line of the server's announcement. */
export interface VersionInfoRow {
  name: string;
  /** A version or an address. */
  description: string;
  value: string;
}

/** Leads the user of the installed app to a newer version. */
@Injectable({ providedIn: 'root' })
export class AppUpgrade {
  private readonly client = inject(PlainClient);
  private readonly device = inject(DeviceInfo);
  private readonly files = inject(Files);
  private readonly transfer = inject(FileTransfer);
  private readonly opener = inject(FileOpener);
  private readonly browser = inject(BrowserWindow);
  private readonly messages = inject(Messages);
  private readonly state = inject(AppState);
  /** The new package is on its way, maybe behind the user's back. */
  downloading = false;

  /** Asks the user when the server announces a newer version; called once at start. */
  async offerUpgrade() {
    let installed: string;
    try {
      installed = await this.device.appVersion();
    } catch (failure) {
      console.warn('app version', failure);
      return;
    }
    const rows = await this.getAppVerInfo();
    if (!Array.isArray(rows)) return;
    const platform = this.state.get(AppState.PROP_ISANDROID) ? 'android' : 'ios';
    const named = new Map(rows.map((row) => [row.name, row]));
    const version = named.get(`${platform}_version`);
    const address = named.get(`${platform}_url`);
    const mode = named.get('must_update');
    // The server is still preparing its announcement while one of its lines is missing.
    if (!version || !address || !mode || !COMMON_ROWS.every((name) => named.has(name))) return;
    if (!versionCheck(version.description, installed)) return;
    if (address.description) {
      await this.detectionUpgrade(address.description, String(mode.value), platform);
    } else {
      const store = platform === 'android' ? '应用宝' : 'app store';
      await this.messages.alert({
        title: '升级提示',
        subTitle: `发现新版本,请去${store}下载更新`,
      });
    }
  }

  /** Nothing when the request failed. */
  async getAppVerInfo(): Promise<VersionInfoRow[] | undefined> {
    const url = this.state.get<string>(AppState.PROP_SERVER_URL) + API_VERSION;
    try {
      return (await this.client.send({ method: 'GET', url })).body as VersionInfoRow[];
    } catch {
      return undefined;
    }
  }

  /** With `must_update` "0" the user may decline. */
  async detectionUpgrade(url: string, must_update: string, platform: 'android' | 'ios') {
    const optional = must_update === '0';
    const upgrade = () => {
      if (platform === 'android') void this.downloadApp(url, must_update);
      else void this.browser.openOutside(url);
      // A forced question that the download page covers is still there on the way back.
      return optional || platform === 'android';
    };
    await this.messages.alert(
      {
        title: '升级提示',
        subTitle: optional ? '发现新版本,是否立即升级？' : '发现新版本,请立即升级？',
      },
      {
        buttons: [...(optional ? ['取消'] : []), { text: '确定', handler: upgrade }],
        closable: optional,
        lasting: true,
      },
    );
  }

  /** Downloads the Android package and hands it to the system's installer. */
  async downloadApp(apkUrl: string, must_update: string) {
    const alert = await this.messages.alert(
      { title: '下载进度：0%' },
      { buttons: must_update === '1' ? [] : ['后台下载'], closable: false },
    );
    const progress = (loaded: number, total: number) => {
      if (loaded !== total) alert.header = `下载进度：${progressText(loaded, total)}`;
    };
    this.downloading = true;
    try {
      // Older Android phones let other apps exchange what lies in the app's usual folder, after its check, too.
      const file = await this.files.temporary('erp-app.apk');
      await this.transfer.download(apkUrl, file, { progress });
      await this.install(file);
    } catch (failure) {
      void this.messages.toast(`fileTransfer:${JSON.stringify(failure, ['code', 'message'])}`);
    } finally {
      this.downloading = false;
      void alert.dismiss();
    }
    // Only the new app ends a forced upgrade: the user may have declined the installer.
    if (must_update !== '0') await this.detectionUpgrade(apkUrl, must_update, 'android');
  }

  /** The installer itself would take any other app from anybody. */
  private async install(file: string) {
    try {
      if (!(await this.opener.isOurs(file))) throw new Error('安装包的签名与本应用不一致');
      await this.opener.open(file, PACKAGE_TYPE);
    } catch (failure) {
      void this.messages.toast(`安装失败：${readable(failure)}`, 3000);
    }
  }
}

function progressText(loaded: number, total: number) {
  if (total) return `${Math.floor((loaded / total) * 100)}%`;
  return `${(loaded / 1024 / 1024).toFixed(1)}MB`;
}

/** Both versions are three numbers joined by "."; anything else is never newer. */
export function versionCheck(latest?: string | null, installed?: string | null) {
  const [next, current] = [latest, installed].map((version) => String(version ?? '').split('.'));
  if (next.length !== 3 || current.length !== 3) return false;
  const steps = next.map((part, index) => Math.sign(number(part) - number(current[index])));
  // A part that is no number decides nothing.
  return steps.find((step) => step === 1 || step === -1) === 1;
}

function number(part: string) {
  return part.trim() ? Number(part) : NaN;
}
