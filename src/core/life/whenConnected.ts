import { network } from '@/device/network/network';
import type { Dispatch } from '../store/actions';
import { failureMessage } from '../values/failures';
import { wait } from '../values/wait';
import { connectionState } from './lifeActions';

const PATIENCE = 5000;

/** Whether a call has got no answer at all. */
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
 * Does what can't be done without: while there is no connection the viewer is told so, and it is
 * tried again and again. Any other failure is the caller's.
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
