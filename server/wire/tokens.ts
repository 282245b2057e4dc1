import { randomBytes } from 'node:crypto';

export interface TokenPair {
  accessToken: string;
  refreshToken: string;
}

/** Lasts from a sign-in to the sign-out. Renewed tokens belong to the same session. */
interface Session {
  userId: string;
  began: number;
}

interface AccessHolder {
  session: Session;
  expires: number;
}

/**
 * The time, so exact that no two sign-ins have the same. By it, the login service knows which
 * sign-in of a viewer is the latest.
 */
const now = () => performance.timeOrigin + performance.now();

const LIFETIME = 60 * 60 * 1000;

export class Tokens {
  private access = new Map<string, AccessHolder>();
  private refresh = new Map<string, Session>();

  issue(userId: string, session: Session = { userId, began: now() }): TokenPair {
    this.forget((holder) => holder.expires <= Date.now());
    const expires = Date.now() + LIFETIME;
    const pair = {
      accessToken: webToken({ sub: userId, exp: Math.floor(expires / 1000) }),
      refreshToken: randomBytes(32).toString('base64url'),
    };
    this.access.set(pair.accessToken, { session, expires });
    this.refresh.set(pair.refreshToken, session);
    return pair;
  }

  /** The session of a valid token, or null. The token may have "Bearer " in front of it. */
  session(accessToken: string | undefined): Readonly<Session> | null {
    const held = this.access.get((accessToken ?? '').replace(/^Bearer /i, ''));
    return held && held.expires > Date.now() ? held.session : null;
  }

  holder(accessToken: string | undefined): string | null {
    return this.session(accessToken)?.userId ?? null;
  }

  /** Exchanges a refresh token for a new pair of tokens. The old refresh token is then invalid. */
  renew(refreshToken: unknown): TokenPair | null {
    const session = this.refresh.get(String(refreshToken));
    this.refresh.delete(String(refreshToken));
    return session ? this.issue(session.userId, session) : null;
  }

  /** Returns a second pair of tokens, for another app on the device. The first pair stays valid. */
  share(refreshToken: unknown): TokenPair | null {
    const session = this.refresh.get(String(refreshToken));
    return session ? this.issue(session.userId) : null;
  }

  /** Ends a session, with all access tokens that were issued for it. */
  revoke(refreshToken: unknown) {
    const ended = this.refresh.get(String(refreshToken));
    this.refresh.delete(String(refreshToken));
    this.forget(({ session }) => session === ended);
  }

  expire(userId?: string) {
    this.forget(({ session }) => !userId || session.userId === userId);
  }

  /** Removes the tokens of viewers who no longer exist. */
  keepFor(isThere: (userId: string) => boolean) {
    this.forget(({ session }) => !isThere(session.userId));
    for (const [token, { userId }] of this.refresh)
      if (!isThere(userId)) this.refresh.delete(token);
  }

  /**
   * All tokens. When the backend's code changes, a new backend replaces this one, and gets them
   * through `takeOver`.
   */
  handOver() {
    return { access: this.access, refresh: this.refresh };
  }

  takeOver({ access, refresh }: ReturnType<Tokens['handOver']>) {
    this.access = access;
    this.refresh = refresh;
  }

  private forget(matches: (holder: AccessHolder) => boolean) {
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
