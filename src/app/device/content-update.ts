import { Injectable, inject } from '@angular/core';
import { registerPlugin } from '@capacitor/core';
import { SETTINGS } from '../settings';
import { Phone } from './phone';
import { Screen } from './screen';

/** The signed list of a fetched update's files with their digests. */
export interface FetchedContent {
  manifest: string;
  /** Of the manifest's bytes: ECDSA P-256 with SHA-256, base64. */
  signature: string;
}

interface UpdateFailure {
  code: number;
  description: string;
}

/** What the phone project's own plugin "ContentUpdate" offers. */
interface ContentUpdatePlugin {
  fetch(): Promise<FetchedContent>;
  /** Installs the fetched files, each only with the digest that the manifest names, and restarts the content. */
  install(options: { manifest: string }): Promise<void>;
}

const NOTHING_TO_UPDATE = 2;
const UNSIGNED = 1000;

const plugin = registerPlugin<ContentUpdatePlugin>('ContentUpdate');

/** New screen content for the installed app. */
@Injectable({ providedIn: 'root' })
export class ContentUpdate {
  private readonly phone = inject(Phone);
  private readonly screen = inject(Screen);

  /** Installs what waits, which starts the screen anew. Gives the reason when it fails. */
  async renew(): Promise<string> {
    let step = 'update';
    try {
      const content = await this.fetch();
      step = 'install';
      void this.screen.showSplash();
      await this.install(content);
      return '';
    } catch (failure) {
      if (step === 'install') void this.screen.hideSplash();
      const { code, description } = failure as UpdateFailure;
      if (code === NOTHING_TO_UPDATE) return '';
      return `Failed to ${step} with error code:${code} ${description}`;
    }
  }

  /** Fails with the code `NOTHING_TO_UPDATE` when nothing waits. */
  private fetch(): Promise<FetchedContent> {
    return this.phone.ask(
      'update.fetch',
      [],
      () => plugin.fetch(),
      () => Promise.reject(failure(NOTHING_TO_UPDATE, 'nothing to update')),
    );
  }

  /** Content that the company has not signed is refused. */
  private async install(content: FetchedContent) {
    if (!(await isSigned(content, SETTINGS.contentPublicKey))) {
      throw failure(UNSIGNED, 'the content is not signed with the app’s key');
    }
    await this.phone.ask(
      'update.install',
      [],
      () => plugin.install({ manifest: content.manifest }),
      () => undefined,
    );
  }
}

function failure(code: number, description: string): UpdateFailure {
  return { code, description };
}

export async function isSigned({ manifest, signature }: FetchedContent, publicKey: string) {
  if (!publicKey || !signature) return false;
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  try {
    const key = await crypto.subtle.importKey('spki', bytes(publicKey), algorithm, false, [
      'verify',
    ]);
    return await crypto.subtle.verify(
      algorithm,
      key,
      bytes(signature),
      new TextEncoder().encode(manifest),
    );
  } catch {
    return false;
  }
}

function bytes(base64: string) {
  return Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
}
