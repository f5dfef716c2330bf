import { randomBytes } from 'node:crypto';
import type { Account } from './types';

const MINUTE = 60_000;
const ACCESS_LIFE = 30 * MINUTE;
const REFRESH_LIFE = 30 * 24 * 60 * MINUTE;

export interface TokenPair {
  account: Account;
  /** Host tokens come from the sign-on code flow and are renewed by it: they have no refresh token. */
  host: boolean;
  access: string;
  accessExpires: number;
  refresh: string;
  refreshExpires: number;
  revoked: boolean;
}

/** The tokens that the servers have handed out. */
export class Tokens {
  /** Successful renewals by user name. */
  readonly renewals = new Map<string, number>();
  private pairs: TokenPair[] = [];

  issue(account: Account, host = false): TokenPair {
    const pair: TokenPair = {
      account,
      host,
      access: randomBytes(24).toString('hex'),
      accessExpires: Date.now() + ACCESS_LIFE,
      refresh: host ? '' : randomBytes(24).toString('hex'),
      refreshExpires: Date.now() + REFRESH_LIFE,
      revoked: false,
    };
    this.pairs.push(pair);
    return pair;
  }

  /** The live pair whose access token this is. */
  find(access: string): TokenPair | undefined {
    return this.pairs.find((pair) => pair.access === access && pair.accessExpires > Date.now());
  }

  /** Exchanges a refresh token for a new pair; the old pair ends with it. */
  renew(refresh: string): TokenPair | 'expired' | 'revoked' {
    const old = this.pairs.find((pair) => refresh && pair.refresh === refresh);
    if (!old || old.refreshExpires <= Date.now()) return 'expired';
    if (old.revoked) return 'revoked';
    this.pairs = this.pairs.filter((pair) => pair !== old);
    const { username } = old.account;
    this.renewals.set(username, (this.renewals.get(username) ?? 0) + 1);
    return this.issue(old.account);
  }

  pairsOf(account: Account): TokenPair[] {
    return this.pairs.filter((pair) => pair.account === account);
  }

  endAllOf(account: Account): void {
    this.pairs = this.pairs.filter((pair) => pair.account !== account);
  }

  /** Whom any token, living or not, was made for. */
  ownerOf(token: string): Account | undefined {
    return this.pairs.find((pair) => token && (pair.access === token || pair.refresh === token))
      ?.account;
  }
}
