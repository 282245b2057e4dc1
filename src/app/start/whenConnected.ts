import { connectionState } from '@/core/life/lifeActions';
import { createTries } from '@/core/life/tries';
import type { Dispatch } from '@/core/store/actions';
import { meaningOf } from '@/core/values/failures';

/**
 * For a call of the start: it is repeated until there is a connection. Any other failure rejects. The
 * viewer is told only if the app can't go on without it: one lost call doesn't mean that there is no
 * connection.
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
      // Otherwise the card of an earlier try would hide the prompt that tells a refusal.
      const isAnswered = meaningOf(failure) !== 'noAnswer';
      report(isAnswered);
      if (isAnswered) throw failure;
      await tries.rest();
    }
  }
}
