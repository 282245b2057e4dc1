import { connectionState } from '@/core/life/lifeActions';
import { createTries } from '@/core/life/tries';
import type { Dispatch } from '@/core/store/actions';
import { meaningOf } from '@/core/values/failures';

/**
 * Repeats a call that the app needs at its start, until there is an answer, even an error.
 * Meanwhile the app says that there is no connection, unless an earlier run has stored what the
 * call brings (`isStored`).
 */
export async function whenConnected<Result>(
  dispatch: Dispatch,
  isStored: boolean,
  attempt: () => Promise<Result>,
): Promise<Result> {
  const tries = createTries();
  const report = (isConnected: boolean) => isStored || dispatch(connectionState(isConnected));
  for (;;) {
    try {
      const result = await attempt();
      report(true);
      return result;
    } catch (failure) {
      // A refusal shows that there is a connection. Say so, or `OfflineCard` would hide the prompt
      // about the refusal.
      const isAnswered = meaningOf(failure) !== 'noAnswer';
      report(isAnswered);
      if (isAnswered) throw failure;
      await tries.rest();
    }
  }
}
