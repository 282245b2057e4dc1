import { connectionState } from '@/core/life/lifeActions';
import { createTries } from '@/core/life/tries';
import type { Dispatch } from '@/core/store/actions';
import { meaningOf } from '@/core/values/failures';

/**
 * For a call without which the app can't go on: it is repeated until there is a connection, and the
 * viewer is told. Any other failure rejects.
 */
export async function whenConnected<Result>(
  dispatch: Dispatch,
  attempt: () => Promise<Result>,
): Promise<Result> {
  const tries = createTries();
  for (;;) {
    try {
      const result = await attempt();
      dispatch(connectionState(true));
      return result;
    } catch (failure) {
      if (meaningOf(failure) !== 'noAnswer') throw failure;
      dispatch(connectionState(false));
      await tries.rest();
    }
  }
}
