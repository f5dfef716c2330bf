import { Pipe, PipeTransform, inject } from '@angular/core';
import { Files } from '../device/files';

/** Makes a device file's address one that the screen can load, even when the file has changed under it. */
@Pipe({ name: 'avatarChangePipes' })
export class AvatarChangePipesPipe implements PipeTransform {
  private readonly files = inject(Files);

  transform(value: string) {
    if (!value.startsWith('file')) return value;
    return `${this.files.loadable(value)}?timeString=${Date.now()}`;
  }
}
