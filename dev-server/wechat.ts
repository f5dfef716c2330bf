import { randomUUID } from 'node:crypto';

export interface WeChatUser {
  unionid: string;
  /** The name of the WeChat account, shown once it is bound. */
  wexin: string;
}

/** Stands in for WeChat: authorisation codes, each good for one look-up of its user. */
export class WeChat {
  private codes = new Map<string, WeChatUser>();

  authorise(user: WeChatUser): string {
    const code = `wx-${randomUUID()}`;
    this.codes.set(code, user);
    return code;
  }

  userOf(code: string): WeChatUser | undefined {
    const user = this.codes.get(code);
    this.codes.delete(code);
    return user;
  }
}
