import { reloadAppAsync } from 'expo';

import { storage, whileClosed } from '../storage/storage';
import { foreground } from './foreground';

const RESTARTED = 'restarted';

/** Whether only the app's code was just started anew, and not the whole app. */
export async function wasRestarted(): Promise<boolean> {
  const { [RESTARTED]: time } = await storage.read(RESTARTED);
  return Math.abs(Date.now() - Number(time ?? 0)) < 60_000;
}

/** If the code still runs after so long, it won't be restarted. */
const LONGEST_RESTART = 10_000;

/**
 * Runs the app's code anew, from its first line. Resolves only if that doesn't happen.
 *
 * The old code goes on for a moment, until Android ends it. If it were writing then, the storage
 * would stay locked for the new code. So the storage is closed first.
 */
export function restart(): Promise<void> {
  // `whileClosed` closes the storage only after this.
  storage.write({ [RESTARTED]: String(Date.now()) }).catch(() => {});
  return whileClosed(async () => {
    // Don't restart in the background: Android would tell the new code that it is in front, and it
    // would never rest.
    if (foreground.state() === 'background') return;
    await reloadAppAsync();
    await new Promise((resolve) => setTimeout(resolve, LONGEST_RESTART));
  }).catch(() => {});
}
