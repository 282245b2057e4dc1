import { renewalsOver } from '@/backend/http/tokenPairs';
import { facts } from '@/device/system/facts';
import { restart } from '@/device/system/restart';
import { createListeners } from '@/device/createListeners';
import { wait } from '@/core/values/wait';

/** Told whether the whole screen must be empty. */
export const emptyScreen = createListeners<boolean>();

/** What was moving on the screen has come to rest by then. */
const REST = 500;
const LONGEST_KEEPING = 5000;
/** A busy account service may take so long for new tokens. The old ones have ended already. */
const LONGEST_RENEWAL = 30_000;

async function restartStill(keep: () => Promise<unknown>): Promise<void> {
  // Nobody must look at an empty screen meanwhile.
  await Promise.race([renewalsOver(), wait(LONGEST_RENEWAL)]);
  // Android may end an app whose code restarts while something moves.
  if (facts.os !== 'web') {
    emptyScreen.tell(true);
    await wait(REST);
  }
  await Promise.race([Promise.all([keep(), renewalsOver()]), wait(LONGEST_KEEPING)]);
  await restart();
  emptyScreen.tell(false);
}

let underWay: Promise<void> | undefined;

/**
 * Runs the app's code anew, once `keep` has stored what the next run needs. Resolves only if the app
 * can't be restarted. It then goes on.
 */
export function restartApp(keep: () => Promise<unknown>): Promise<void> {
  underWay ??= restartStill(keep).finally(() => (underWay = undefined));
  return underWay;
}
