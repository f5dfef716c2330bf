import { Injectable, inject } from '@angular/core';
import { registerPlugin } from '@capacitor/core';
import type { JPushPlugin } from 'capacitor-plugin-jpush';
import { Phone } from './phone';

/** A notification as the plugin hands it over, on both platforms; its own types say otherwise. */
interface Notification {
  rawData?: { extra?: object; [other: string]: unknown };
}

/** What the company's server has put into a notification, beside the fields of the flow that it names. */
export interface PushFields {
  /** "zude": it names a ticket. */
  msg_type?: string;
  zude_tkt_ticket_id?: number | string;
  /** For the app's icon. */
  badge?: number | string | null;
}

/** These fields lie in `extras` on Android, beside `aps` on iOS. */
export interface PushMessage extends PushFields {
  extras?: PushFields;
  aps?: Pick<PushFields, 'badge'>;
}

const plugin = registerPlugin<JPushPlugin>('JPush');

/** So long a request for an alias may be under way. The service refuses others meanwhile. */
const ALIAS_PAUSE = 20_000;

/** Push notifications of the installed app. What the service answers is of no use to anybody. */
@Injectable({ providedIn: 'root' })
export class Push {
  private readonly phone = inject(Phone);
  private started?: Promise<void>;
  /** Number of the next alias request. */
  private sequence = 0;
  private aliasAsked = 0;
  private aliasAgain?: ReturnType<typeof setTimeout>;

  async start() {
    this.started = this.ask('start', [], async () => {
      const { android } = this.phone;
      const opened = (notification: Notification) =>
        this.phone.fire('pushOpened', messageOf(notification, android));
      await plugin.addListener('notificationOpened', (notification) => {
        void takeKept();
        opened(notification);
      });
      await plugin.addListener('notificationReceived', (notification) =>
        this.phone.fire('pushReceived', messageOf(notification, android)),
      );
      const kept = await takeKept();
      if (kept) opened({ rawData: { extra: JSON.parse(kept) } });
      await plugin.startJPush();
    });
    await this.started;
    await this.ask('askPermission', [], async () => {
      // A phone that has granted it already would never answer the request.
      const { permission } = await plugin.checkPermissions();
      if (permission !== 'granted') await plugin.requestPermissions();
    });
  }

  /** Messages to that user come to this device. */
  setAlias(alias: string) {
    this.repeatHurried(() => void this.setAlias(alias));
    const request = { sequence: this.sequence++, alias };
    return this.ask('setAlias', [request], async () => {
      await this.started;
      await plugin.setAlias(request);
    });
  }

  deleteAlias() {
    this.repeatHurried(() => void this.deleteAlias());
    const request = { sequence: this.sequence++ };
    return this.ask('deleteAlias', [request], async () => {
      await this.started;
      await plugin.deleteAlias(request);
    });
  }

  /** iOS: the count on the icon, and the service's own, from which it goes on counting. */
  setBadge(count: number) {
    return this.ask('setBadge', [count], () => plugin.setBadgeNumber({ badge: count }));
  }

  onOpened(handler: (message: PushMessage) => void) {
    this.phone.on('pushOpened', handler);
  }

  onReceived(handler: (message: PushMessage) => void) {
    this.phone.on('pushReceived', handler);
  }

  fieldsOf({ extras, aps, ...fields }: PushMessage): PushFields {
    return this.phone.android ? (extras ?? {}) : { ...fields, badge: aps?.badge };
  }

  /** As when somebody comes back from WeChat, signed out, and is signed in at once. Android's plugin tells no refusal. */
  private repeatHurried(request: () => void) {
    clearTimeout(this.aliasAgain);
    const hurried = Date.now() - this.aliasAsked < ALIAS_PAUSE;
    this.aliasAsked = Date.now();
    if (hurried) this.aliasAgain = setTimeout(request, ALIAS_PAUSE);
  }

  private ask(name: string, args: unknown[], onPhone: () => Promise<void>) {
    return this.phone
      .ask(`push.${name}`, args, onPhone, () => undefined)
      .catch((failure) => console.warn(`push.${name}`, failure));
  }
}

/** What a notification says that was tapped before the page could hear of it: the app's native code keeps it. */
async function takeKept() {
  const { Preferences } = await import('@capacitor/preferences');
  const key = 'openedNotification';
  const { value } = await Preferences.get({ key });
  if (value) await Preferences.remove({ key });
  return value;
}

export function messageOf({ rawData }: Notification, android: boolean): PushMessage {
  const fields = rawData?.extra ?? {};
  return android ? { extras: fields } : fields;
}
