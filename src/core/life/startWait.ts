import { wait } from '../values/wait';
import { startOptions } from '@/device/system/startOptions';

/**
 * A pause at the app's start that isn't technically needed, for example to show the loader long
 * enough. Browser tests skip it.
 */
export const startWait = (milliseconds: number): Promise<void> =>
  startOptions.waits ? wait(milliseconds) : Promise.resolve();
