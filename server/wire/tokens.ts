import { randomBytes } from 'node:crypto';

export interface TokenPair {
  accessToken: string;
  refreshToken: string;
}

const LIFETIME = 60 * 60 * 1000;

/** The viewers' tokens. */
export class Tokens {
  private readonly access = new Map<string, { userId: string; expires: number }>();
  private readonly refresh = new Map<string, string>();

  issue(userId: string): TokenPair {
    this.forget((holder) => holder.expires <= Date.now());
    const expires = Date.now() + LIFETIME;
    const pair = {
      accessToken: webToken({ sub: userId, exp: Math.floor(expires / 1000) }),
      refreshToken: randomBytes(32).toString('base64url'),
    };
    this.access.set(pair.accessToken, { userId, expires });
    this.refresh.set(pair.refreshToken, userId);
    return pair;
  }

  /** The viewer of a valid token, or null. It may begin with "Bearer ". */
  holder(accessToken: string | undefined): string | null {
    const held = this.access.get((accessToken ?? '').replace(/^Bearer /i, ''));
    return held && held.expires > Date.now() ? held.userId : null;
  }

  /** Returns a new pair for a refresh token, and makes the old one invalid. */
  renew(refreshToken: unknown): TokenPair | null {
    const pair = this.share(refreshToken);
    this.revoke(refreshToken);
    return pair;
  }

  /** Returns another pair for another app on the device. The first one stays valid. */
  share(refreshToken: unknown): TokenPair | null {
    const userId = this.refresh.get(String(refreshToken));
    return userId ? this.issue(userId) : null;
  }

  revoke(refreshToken: unknown) {
    this.refresh.delete(String(refreshToken));
  }

  expire(userId?: string) {
    this.forget((holder) => !userId || holder.userId === userId);
  }

  /** Removes the tokens of viewers who no longer exist. */
  keepFor(isThere: (userId: string) => boolean) {
    this.forget((holder) => !isThere(holder.userId));
    for (const [token, userId] of this.refresh) if (!isThere(userId)) this.refresh.delete(token);
  }

  private forget(matches: (holder: { userId: string; expires: number }) => boolean) {
    for (const [token, holder] of this.access) if (matches(holder)) this.access.delete(token);
  }
}

/**
 * A token in three parts, as the account service makes them. The last part is random instead of a
 * signature: tokens are only looked up here, and never verified elsewhere.
 */
export function webToken(claims: object): string {
  const part = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
  return [
    part({ alg: 'HS256', typ: 'JWT' }),
    part({ iat: Math.floor(Date.now() / 1000), ...claims }),
    randomBytes(32).toString('base64url'),
  ].join('.');
}
