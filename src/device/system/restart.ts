import { reloadAppAsync } from 'expo';

import { whileClosed } from '../storage/storage';
import { foreground } from './foreground';

/** If the code still runs after so long, it won't be restarted. */
const LONGEST_RESTART = 10_000;

/**
 * Runs the app's code anew, from its first line. Resolves only if that doesn't happen.
 *
 * The old code goes on for a moment. Android then ends it in the middle of what it is writing, and
 * would keep the storage locked for the new code.
 */
export const restart = (): Promise<void> =>
  whileClosed(async () => {
    // Android would take the new code for one in front, and let it work on in a pocket.
    if (foreground.state() === 'background') return;
    await reloadAppAsync();
    await new Promise((resolve) => setTimeout(resolve, LONGEST_RESTART));
  }).catch(() => {});
