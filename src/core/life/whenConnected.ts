import { network } from '@/device/network/network';
import type { Dispatch } from '../store/actions';
import { failureMessage } from '../values/failures';
import { wait } from '../values/wait';
import { connectionState } from './lifeActions';

const PATIENCE = 5000;

/** Whether a call got no answer at all. */
export const isNetworkFailure = (failure: unknown): boolean => {
  const cause: unknown = Array.isArray(failure) ? failure[0] : failure;
  return /network request failed/i.test(failureMessage(cause) || String(cause));
};

const connected = (): Promise<void> =>
  new Promise((resolve) => {
    const stop = network.subscribe((isConnected) => {
      if (!isConnected) return;
      stop();
      resolve();
    });
    void wait(PATIENCE).then(() => {
      stop();
      resolve();
    });
  });

/**
 * For a call without which the app can't go on: it is repeated until there is a connection, and the
 * viewer is told. Any other failure rejects.
 */
export async function whenConnected<Result>(
  dispatch: Dispatch,
  attempt: () => Promise<Result>,
): Promise<Result> {
  for (;;) {
    try {
      const result = await attempt();
      dispatch(connectionState(true));
      return result;
    } catch (failure) {
      if (!isNetworkFailure(failure)) throw failure;
      dispatch(connectionState(false));
      await connected();
    }
  }
}
