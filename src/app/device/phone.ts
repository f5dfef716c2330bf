import { Injectable, NgZone, inject } from '@angular/core';
import { Capacitor } from '@capacitor/core';

export type PhoneEvent =
  'resume' | 'backKey' | 'keyboard' | 'pushOpened' | 'pushReceived' | 'hostFocus' | 'openPage';

export interface PhoneCall {
  name: string;
  args: unknown[];
}

/**
 * What a browser pretends to be. Tests set `phonePose` on the window before the app starts,
 * fire the phone's events through it and read the calls that the app made.
 */
export interface PhonePose {
  installed?: boolean;
  android?: boolean;
  ios?: boolean;
  /** Answers by call name; a function gets the call's arguments, an Error is thrown. */
  answers?: Record<string, unknown>;
  calls?: PhoneCall[];
  fire?: (event: PhoneEvent, payload?: unknown) => void;
}

/** The phone that the app runs on, or the browser in its place: every device service asks through it. */
@Injectable({ providedIn: 'root' })
export class Phone {
  private readonly zone = inject(NgZone);
  private readonly native = Capacitor.isNativePlatform();
  private readonly pose = (window as { phonePose?: PhonePose }).phonePose;
  private readonly handlers = new Map<PhoneEvent, Set<(payload: never) => void>>();

  /** Runs as the installed phone app, with its device services. */
  readonly installed = this.native || !!this.pose?.installed;
  /** An installed app knows its platform, a browser names it; the one on an iPad calls itself a Mac's. */
  private readonly system = `${Capacitor.getPlatform()} ${navigator.userAgent}`;
  /** Also true in a phone's browser. */
  readonly android = this.pose ? !!this.pose.android : /android/i.test(this.system);
  readonly ios = this.pose ? !!this.pose.ios : /^ios|iphone|ipad|ipod/i.test(this.system);

  constructor() {
    if (this.pose) {
      this.pose.calls = [];
      this.pose.fire = (event, payload) => this.fire(event, payload);
    }
  }

  /** Asks the phone's own service, or gives what a browser has in its place. */
  async ask<T>(
    name: string,
    args: unknown[],
    onPhone: () => Promise<T>,
    inBrowser: () => T | Promise<T>,
  ): Promise<T> {
    if (this.native) return onPhone();
    if (!this.pose) return inBrowser();
    this.pose.calls?.push({ name, args });
    const answers = this.pose.answers ?? {};
    if (!(name in answers)) return inBrowser();
    const given = answers[name];
    const answer = typeof given === 'function' ? await given(...args) : given;
    if (answer instanceof Error) throw answer;
    return answer as T;
  }

  /** Gives back what ends it. */
  on<T>(event: PhoneEvent, handler: (payload: T) => void) {
    const handlers = this.handlers.get(event) ?? new Set();
    this.handlers.set(event, handlers.add(handler));
    return () => void handlers.delete(handler);
  }

  /** The phone and the host call from outside the app's zone, where nothing would be drawn anew. */
  fire(event: PhoneEvent, payload?: unknown) {
    this.zone.run(() => this.handlers.get(event)?.forEach((handler) => handler(payload as never)));
  }
}
