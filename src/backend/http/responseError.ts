import { Unreadable } from '@/core/shapes';
import { failureCode, membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import type { Reply } from './send';

/** The service has answered with an error status. */
export class ResponseError extends Error {
  override name = 'ResponseError';
  status: number;

  constructor(
    public response: Reply,
    /** The text of the answer, or its parsed JSON. */
    public body: unknown,
  ) {
    super();
    this.status = response.status;
  }
}

/** The error code of a failure, in any of the places where it may be. */
export const failureType = (failure: unknown): string =>
  failureCode(fromJson(membersOf(failure).body)) || failureCode(failure);

/** With these a service hasn't judged the call itself, and may take it later. */
const PASSING = [
  'INTERNAL_SERVER_ERROR',
  'DATABASE_ERROR',
  'SCALING_SERVERS',
  'SERVICE_THROTTLED',
  'TOO_MANY_REQUESTS',
  'INVALID_TOKEN',
  'INVALID_GRANT',
  'UNAUTHORIZEDEXCEPTION',
  'UNAUTHENTICATED',
  'REFRESH_TOKEN_DID_FAIL',
  'ACCEPTED_TERMS_OUTDATED',
];

/** A gateway gives them without a code: it took too long, came too early, or there are too many. */
const PASSING_STATUSES = [408, 425, 429];

/** Whether the service has answered, and would refuse the same call again. */
export function isRefusal(failure: unknown): boolean {
  const code = failureType(failure).toUpperCase();
  const { status } = membersOf(failure);
  if (PASSING.includes(code) || PASSING_STATUSES.includes(Number(status))) return false;
  return status === undefined ? !!code : Number(status) >= 400 && Number(status) < 500;
}

/** Whether the same call would get such an answer again: a refusal, or one that can't be read. */
export const isFinal = (failure: unknown): boolean =>
  isRefusal(failure) || failure instanceof Unreadable;
