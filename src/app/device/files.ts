import { Injectable, inject } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Phone } from './phone';

/** The device's files by their addresses. A browser has none, but reads what a page can load. */
@Injectable({ providedIn: 'root' })
export class Files {
  private readonly phone = inject(Phone);

  /**
   * Where the app keeps what it fetches to open it: no other app reaches it, and it lasts until the sign-out. Ends in
   * "/". Pages form addresses at once, so it is read at start.
   */
  folder = '';

  constructor() {
    void this.phone
      .ask(
        'files.folder',
        [],
        async () => {
          const { folder, Filesystem } = await opened();
          // Fails when it is there already.
          await Filesystem.mkdir(folder).catch(() => undefined);
          return (await Filesystem.getUri(folder)).uri.replace(/\/*$/, '/');
        },
        () => '',
      )
      .then(
        (folder) => (this.folder = folder),
        (failure) => console.warn('app folder', failure),
      );
  }

  /** Forgets what that folder holds, and the photographs that were taken on Android. */
  clear(): Promise<void> {
    return this.phone.ask(
      'files.clear',
      [],
      async () => {
        await forgetPhotographs();
        const { folder, Filesystem } = await opened();
        await Filesystem.rmdir({ ...folder, recursive: true });
        await Filesystem.mkdir(folder);
      },
      () => undefined,
    );
  }

  /** A file where no other app reaches it. The phone may remove it when space runs short. */
  temporary(name: string): Promise<string> {
    return this.phone.ask(
      'files.temporary',
      [name],
      async () => {
        const { Directory, Filesystem } = await filesystem();
        return (await Filesystem.getUri({ path: name, directory: Directory.Cache })).uri;
      },
      absent,
    );
  }

  /** What an image view or a request can load. */
  loadable(address: string) {
    return Capacitor.convertFileSrc(address);
  }

  /** Empty when the system knows none. */
  mimeType(address: string): Promise<string> {
    const ask = async () => {
      const type = (await this.load(address)).headers.get('Content-Type') ?? '';
      return type.split(';')[0];
    };
    return this.phone.ask('files.mimeType', [address], ask, ask);
  }

  read(address: string): Promise<Blob> {
    const ask = async () => (await this.load(address)).blob();
    return this.phone.ask('files.read', [address], ask, ask);
  }

  exists(address: string): Promise<boolean> {
    return this.phone.ask(
      'files.exists',
      [address],
      async () => {
        const { Filesystem } = await filesystem();
        return Filesystem.stat({ path: address }).then(
          () => true,
          () => false,
        );
      },
      () => false,
    );
  }

  remove(address: string): Promise<void> {
    return this.phone.ask(
      'files.remove',
      [address],
      async () => (await filesystem()).Filesystem.deleteFile({ path: address }),
      absent,
    );
  }

  /** Makes the target's folder. */
  copy(from: string, to: string): Promise<void> {
    return this.phone.ask(
      'files.copy',
      [from, to],
      async () => {
        const { Filesystem } = await filesystem();
        const folder = to.slice(0, to.lastIndexOf('/'));
        // Fails when the folder is there already.
        await Filesystem.mkdir({ path: folder, recursive: true }).catch(() => undefined);
        await Filesystem.copy({ from, to });
      },
      absent,
    );
  }

  private async load(address: string) {
    const file = await fetch(this.loadable(address)).catch(() => undefined);
    // An iPhone gives the app's videos and sounds without a status.
    if (!file?.ok && file?.status !== 0) throw new Error('文件无法读取');
    return file;
  }
}

// The module: an async function can't give a plugin back, which answers to every name, `then`, too.
const filesystem = () => import('@capacitor/filesystem');

async function opened() {
  const { Directory, Filesystem } = await filesystem();
  return { Filesystem, folder: { path: 'opened', directory: Directory.Cache } };
}

/** On Android, the camera's plugin leaves them where nobody removes them. */
export async function forgetPhotographs() {
  const { Directory, Filesystem } = await filesystem();
  const folder = { path: 'Pictures', directory: Directory.External };
  // Fails when there are none.
  await Filesystem.rmdir({ ...folder, recursive: true }).catch(() => undefined);
}

function absent() {
  return Promise.reject(new Error('浏览器中没有设备文件'));
}
