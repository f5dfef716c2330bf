import { Injectable } from '@angular/core';

type Handler = (...payload: never[]) => void;

/** Messages between parts of the app that do not know each other. */
@Injectable({ providedIn: 'root' })
export class Events {
  private readonly handlers = new Map<string, Handler[]>();

  publish(event: string, ...payload: unknown[]) {
    for (const handler of [...(this.handlers.get(event) ?? [])]) handler(...(payload as never[]));
  }

  /** Gives back what ends this subscription. */
  subscribe<Payload extends unknown[]>(event: string, handler: (...payload: Payload) => void) {
    const mine = handler as unknown as Handler;
    this.handlers.set(event, [...(this.handlers.get(event) ?? []), mine]);
    return () => {
      const left = (this.handlers.get(event) ?? []).filter((each) => each !== mine);
      this.handlers.set(event, left);
    };
  }

  /** For pages of which only the newest may answer: ends every earlier subscription first. */
  replace<Payload extends unknown[]>(event: string, handler: (...payload: Payload) => void) {
    this.handlers.delete(event);
    return this.subscribe(event, handler);
  }
}
