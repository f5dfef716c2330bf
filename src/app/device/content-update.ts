import { Injectable, inject } from '@angular/core';
import { CapacitorHttp, registerPlugin } from '@capacitor/core';
import type { LiveUpdatePlugin } from '@capawesome/capacitor-live-update';
import { SETTINGS } from '../settings';
import { Phone } from './phone';
import { Screen } from './screen';

/** `release.json` lies in the screen content itself, and where the next one is published. */
interface Release {
  /** "2022.09.06-09.46.50": the later one is the greater text. */
  release: string;
  /** The folder of the published content; ends in "/". */
  content_url: string;
  /** The lowest level of the installed app that can run this content. */
  min_native_interface: string;
}

/** `manifest.json` beside the published release. */
export interface Manifest {
  bundle: string;
  /** SHA-256 of the bundle, in hex. */
  checksum: string;
  /** ECDSA P-256 with SHA-256, base64; absent when the build had no key. */
  signature?: string;
}

/** Loaded content waits for a better moment, installed content starts the screen anew. */
export type Renewal = 'Nothing to update' | 'Loaded' | 'Installed' | `Failed to ${string}`;

const plugin = registerPlugin<LiveUpdatePlugin>('LiveUpdate');

class UpdateFailure extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message);
  }
}

const UNREACHABLE = 1;
const UNSIGNED = 2;
const APP_TOO_OLD = 3;

/** New screen content for the installed app. */
@Injectable({ providedIn: 'root' })
export class ContentUpdate {
  private readonly phone = inject(Phone);
  private readonly screen = inject(Screen);
  private loading?: Promise<string | undefined>;

  constructor() {
    // New content that never gets here gives way to the old one.
    this.phone
      .ask(
        'update.ready',
        [],
        () => plugin.ready(),
        () => undefined,
      )
      .catch((failure) => console.warn('update.ready', failure));
  }

  /** Fetches what waits and installs it, which starts the screen anew, if the moment is right. */
  async renew(rightMoment = () => true): Promise<Renewal> {
    let step = 'update';
    try {
      const release = await (this.loading ??= this.fetch());
      if (!release) return 'Nothing to update';
      if (!rightMoment()) return 'Loaded';
      step = 'install';
      void this.screen.showSplash();
      await this.install(release);
      return 'Installed';
    } catch (failure) {
      if (step === 'install') void this.screen.hideSplash();
      const { code = UNREACHABLE, message } = failure as UpdateFailure;
      return `Failed to ${step} with error code:${code} ${message}`;
    } finally {
      this.loading = undefined;
    }
  }

  /** Gives the newer release that was loaded, or nothing. */
  private async fetch(): Promise<string | undefined> {
    if (!this.phone.installed) return undefined;
    const running: Release = await (await fetch('release.json')).json();
    const folder = running.content_url;
    const { release, min_native_interface } = await published<Release>(`${folder}release.json`);
    if (release <= running.release) return undefined;
    const manifest = await published<Manifest>(`${folder}manifest.json`);
    if (!(await isSigned(release, min_native_interface, manifest, await this.publicKey()))) {
      throw new UpdateFailure(UNSIGNED, 'the content is not signed with the app’s key');
    }
    if (Number(min_native_interface) > (await this.nativeInterface())) {
      throw new UpdateFailure(APP_TOO_OLD, 'the content needs a newer app');
    }
    const loaded = await this.load(release, folder + manifest.bundle, manifest.checksum);
    return loaded ? release : undefined;
  }

  private publicKey() {
    const ownKey = async () => SETTINGS.contentPublicKey;
    return this.phone.ask('update.publicKey', [], ownKey, ownKey);
  }

  private nativeInterface() {
    return this.phone.ask(
      'update.nativeInterface',
      [],
      async () => Number((await plugin.getVersionCode()).versionCode),
      () => Infinity,
    );
  }

  /** Refuses a bundle with another checksum, and leaves alone what has failed to start on this phone. */
  private load(bundleId: string, url: string, checksum: string): Promise<boolean> {
    return this.phone.ask(
      'update.load',
      [bundleId, url, checksum],
      async () => {
        const blocked = await plugin.getBlockedBundles();
        if (blocked.bundleIds.includes(bundleId)) return false;
        const loaded = await plugin.getDownloadedBundles();
        if (!loaded.bundleIds.includes(bundleId)) {
          await plugin.downloadBundle({ bundleId, url, checksum });
        }
        return true;
      },
      () => true,
    );
  }

  private install(bundleId: string): Promise<void> {
    return this.phone.ask(
      'update.install',
      [bundleId],
      async () => {
        await plugin.setNextBundle({ bundleId });
        await plugin.reload();
      },
      () => undefined,
    );
  }
}

/** Read past the web view, which would ask the server for leave. */
async function published<Content>(address: string): Promise<Content> {
  // No cache on the way may answer with an earlier one.
  const url = `${address}?${Date.now()}`;
  const { status, data } = await CapacitorHttp.get({ url, responseType: 'json' });
  if (status !== 200) throw new UpdateFailure(UNREACHABLE, `${address}: ${status}`);
  return data;
}

/** The company signs all that decides on the installation: which release, for which apps, which bundle. */
export async function isSigned(
  release: string,
  min_native_interface: string,
  { checksum, signature }: Manifest,
  publicKey: string,
) {
  if (!publicKey || !signature) return false;
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  const signed = new TextEncoder().encode([release, min_native_interface, checksum].join(' '));
  try {
    const key = await crypto.subtle.importKey('spki', bytes(publicKey), algorithm, false, [
      'verify',
    ]);
    return await crypto.subtle.verify(algorithm, key, bytes(signature), signed);
  } catch {
    return false;
  }
}

function bytes(base64: string) {
  return Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
}
