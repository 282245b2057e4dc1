/** The members of a value from outside, still unchecked. Empty if it is no object. */
export const membersOf = (value: unknown): Record<string, unknown> =>
  value && typeof value === 'object' ? (value as Record<string, unknown>) : {};

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** The error code of whatever was thrown, or an empty text. */
export const failureCode = (failure: unknown): string => textOf(membersOf(failure).type);

export const failureMessage = (failure: unknown): string => textOf(membersOf(failure).message);

/**
 * What a failure means for the caller:
 *
 * - `noAnswer`: nobody knows whether the call has reached the service.
 * - `later`: the service can't do it now. The same call may work soon.
 * - `signIn`: the service no longer accepts the viewer's token.
 * - `no`: the service has refused the call, and would refuse it again.
 */
export type Meaning = 'noAnswer' | 'later' | 'signIn' | 'no';

const MEANINGS: Record<string, Meaning> = {
  INVALID_TOKEN: 'signIn',
  INVALID_GRANT: 'signIn',
  UNAUTHORIZEDEXCEPTION: 'signIn',
  UNAUTHENTICATED: 'signIn',
  INTERNAL_SERVER_ERROR: 'later',
  DATABASE_ERROR: 'later',
  DB_ERROR: 'later',
  SCALING_SERVERS: 'later',
  SERVICE_THROTTLED: 'later',
  TOO_MANY_REQUESTS: 'later',
  TOOMANYREQUESTSEXCEPTION: 'later',
  REFRESH_TOKEN_DID_FAIL: 'later',
  ACCEPTED_TERMS_OUTDATED: 'later',
};

/**
 * An answer with one of these statuses, but without an error code, comes from a gateway in front of
 * the service. So a 401 doesn't mean that the service refuses the viewer's token, and the same call
 * may soon work.
 */
const PASSING = [401, 408, 425, 429];

function judged(type: string, status?: number): Meaning {
  const known = Object.hasOwn(MEANINGS, type.toUpperCase()) && MEANINGS[type.toUpperCase()];
  if (known) return known;
  if (status === undefined) return type ? 'no' : 'noAnswer';
  if (status >= 500 || (!type && (status < 400 || PASSING.includes(status)))) return 'later';
  return 'no';
}

interface Facts {
  /** The error code, from the service or from the app itself. */
  type?: string;
  /** The HTTP status of the answer. */
  status?: number;
  /** The answer itself: its text, or the JSON in it. */
  body?: unknown;
  message?: string;
  cause?: unknown;
  /**
   * Needed only if the code and the status don't tell the meaning. If both are missing, it is
   * `noAnswer` by default.
   */
  meaning?: Meaning;
}

/**
 * What every call to a service throws if it fails. Decide by its meaning (`meaningOf`), not by its
 * text or status.
 */
export class Failure extends Error {
  override name = 'Failure';
  readonly type: string;
  readonly status?: number;
  readonly body?: unknown;
  readonly meaning: Meaning;

  constructor({ type = '', status, body, message, cause, meaning }: Facts = {}) {
    super(message, { cause });
    this.type = type;
    this.status = status;
    this.body = body;
    this.meaning = meaning ?? judged(type, status);
  }
}

/**
 * The meaning of whatever was thrown. `failure` may also be a report for `errorCheck`: a list whose
 * first item was thrown. An error of the app itself counts as `later`.
 */
export function meaningOf(failure: unknown): Meaning {
  const cause: unknown = Array.isArray(failure) ? failure[0] : failure;
  return cause instanceof Failure ? cause.meaning : 'later';
}

/** Whether a call was refused only because the service gets too many calls. */
export const isThrottled = (failure: unknown): boolean =>
  failure instanceof Failure &&
  (failure.status === 429 || /too_?many_?requests|throttled/i.test(failure.type));

/**
 * Whether a service was too busy to begin with a call, so that nothing has been done. After any
 * other fault, such as a gateway's timeout, the service may have done it all the same.
 */
export const leftUndone = (failure: unknown): boolean =>
  isThrottled(failure) || (failure instanceof Failure && failure.status === 503);

/**
 * Whether a service has too much to do. Either it says so or, in its place, a gateway answers with
 * an HTML page. Any other fault may concern only the one call.
 */
export const isBusy = (failure: unknown): boolean =>
  leftUndone(failure) ||
  (failure instanceof Failure && failure.meaning === 'later' && /^\s*</.test(textOf(failure.body)));

/** The same failure under another code, for which the viewer reads another text. */
export const renamed = (failure: unknown, type: string): Failure =>
  failure instanceof Failure
    ? new Failure({ ...failure, message: failure.message, type })
    : new Failure({ type, message: failureMessage(failure), cause: failure });
