import { reloadAppAsync } from 'expo';

import { storage, whileClosed } from '../storage/storage';
import { foreground } from './foreground';

const RESTARTED = 'restarted';

/**
 * Whether `restart` was called in the last minute. If so, the app assumes that only its code has
 * restarted, and that the viewer hasn't opened the app anew.
 */
export async function wasRestarted(): Promise<boolean> {
  const { [RESTARTED]: time } = await storage.read(RESTARTED);
  return Math.abs(Date.now() - Number(time ?? 0)) < 60_000;
}

/** If the old code still runs after this time, the restart has failed. */
const LONGEST_RESTART = 10_000;

/**
 * Runs the app's code anew, from its first line. Resolves only if the old code goes on: if the
 * restart fails, or the app is in the background.
 *
 * This first closes the storage. Otherwise Android might end the old code while it writes, and the
 * storage would stay locked for the new code.
 */
export function restart(): Promise<void> {
  // `whileClosed` waits for this write before it closes the storage.
  storage.write({ [RESTARTED]: String(Date.now()) }).catch(() => {});
  return whileClosed(async () => {
    // Don't restart in the background: Android would tell the new code that the app is in front,
    // and the code would go on working behind other apps.
    if (foreground.state() === 'background') return;
    await reloadAppAsync();
    await new Promise((resolve) => setTimeout(resolve, LONGEST_RESTART));
  }).catch(() => {});
}
