import { reloadAppAsync } from 'expo';

import { storage, whileClosed } from '../storage/storage';
import { foreground } from './foreground';

const RESTARTED = 'restarted';

/** Whether the app's code has just begun anew, and not the app itself. */
export async function wasRestarted(): Promise<boolean> {
  const { [RESTARTED]: time } = await storage.read(RESTARTED);
  return Math.abs(Date.now() - Number(time ?? 0)) < 60_000;
}

/** If the code still runs after so long, it won't be restarted. */
const LONGEST_RESTART = 10_000;

/**
 * Runs the app's code anew, from its first line. Resolves only if that doesn't happen.
 *
 * The old code goes on for a moment. Android then ends it in the middle of what it is writing, and
 * would keep the storage locked for the new code.
 */
export function restart(): Promise<void> {
  // The storage is closed only after this.
  storage.write({ [RESTARTED]: String(Date.now()) }).catch(() => {});
  return whileClosed(async () => {
    // Android would take the new code for one in front, and let it work on in a pocket.
    if (foreground.state() === 'background') return;
    await reloadAppAsync();
    await new Promise((resolve) => setTimeout(resolve, LONGEST_RESTART));
  }).catch(() => {});
}
