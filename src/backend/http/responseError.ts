import { failureCode, membersOf } from '@/core/values/failures';
import type { Reply } from './send';

/** The failure of a call that was answered with a failing status. */
export class ResponseError extends Error {
  override name = 'ResponseError';
  status: number;

  constructor(
    public response: Reply,
    /** The answer's text, or what its JSON holds. */
    public body: unknown,
  ) {
    super();
    this.status = response.status;
  }
}

/** The code of a failure, wherever the layers below have put it. */
export const failureType = (failure: unknown): string =>
  failureCode(membersOf(failure).body) || failureCode(failure);
