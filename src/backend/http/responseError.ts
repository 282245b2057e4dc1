import { failureCode, membersOf } from '@/core/values/failures';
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
  failureCode(membersOf(failure).body) || failureCode(failure);
