import { renewalsOver } from '@/backend/http/tokenPairs';
import { facts } from '@/device/system/facts';
import { restart } from '@/device/system/restart';
import { createListeners } from '@/device/createListeners';
import { wait } from '@/core/values/wait';

/** Tells its listeners whether the whole screen must be empty. */
export const emptyScreen = createListeners<boolean>();

/** What was moving on the screen has come to rest by then. */
const REST = 500;
const LONGEST_KEEPING = 5000;
/** New tokens from a busy account service may take this long. The old ones no longer work. */
const LONGEST_RENEWAL = 30_000;

async function restartStill(keep: () => Promise<unknown>): Promise<void> {
  // Wait for new tokens before the screen is emptied, because that may take long.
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
 * Runs the app's code anew, once `keep` has stored what the next run needs. Resolves only if that
 * isn't possible: then the app goes on.
 */
export function restartApp(keep: () => Promise<unknown>): Promise<void> {
  underWay ??= restartStill(keep).finally(() => (underWay = undefined));
  return underWay;
}
