import { renewalsOver } from '@/backend/http/tokenPairs';
import { facts } from '@/device/system/facts';
import { restart } from '@/device/system/restart';
import { createListeners } from '@/device/createListeners';
import { wait } from '@/core/values/wait';

/**
 * true empties the whole screen before a restart. false fills it again, if the app goes on instead.
 */
export const emptyScreen = createListeners<boolean>();

/**
 * The screen stays empty for at least this long before the restart. By then nothing moves any more.
 */
const REST = 500;
const LONGEST_KEEPING = 5000;
/**
 * How long a restart waits for new tokens, which a busy account service may send late. Without them
 * the viewer would be signed out, because the old ones no longer work.
 */
const LONGEST_RENEWAL = 30_000;

async function restartStill(keep: () => Promise<unknown>): Promise<void> {
  // New tokens may take long, so wait for them while the screen still shows something.
  await Promise.race([renewalsOver(), wait(LONGEST_RENEWAL)]);
  // Android may end an app whose code restarts while something moves. So empty the screen first.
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
 * `keep` stores what the next run needs. If a restart isn't possible, the promise resolves and the
 * app goes on.
 */
export function restartApp(keep: () => Promise<unknown>): Promise<void> {
  underWay ??= restartStill(keep).finally(() => (underWay = undefined));
  return underWay;
}
