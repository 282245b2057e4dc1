import { connectionState } from '@/core/life/lifeActions';
import { createTries } from '@/core/life/tries';
import type { Dispatch } from '@/core/store/actions';
import { meaningOf } from '@/core/values/failures';

/**
 * Makes a call that the app needs at its start, again and again until there is an answer. Rejects
 * if the answer is an error. As long as no answer comes, the app says that there is no connection.
 * With `isStored` it doesn't: an earlier run has stored what the call brings, so the viewer can go
 * on.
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
