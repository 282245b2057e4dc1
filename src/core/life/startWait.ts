import { wait } from '../values/wait';
import { startOptions } from '@/device/system/startOptions';

/** A wait that only gives the viewer time to look; tests do without. */
export const startWait = (milliseconds: number): Promise<void> =>
  startOptions.waits ? wait(milliseconds) : Promise.resolve();
