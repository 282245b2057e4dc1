import { wait } from '../values/wait';
import { startOptions } from '@/device/system/startOptions';

/** A pause that only gives the viewer time to look at the start screen. Browser tests skip it. */
export const startWait = (milliseconds: number): Promise<void> =>
  startOptions.waits ? wait(milliseconds) : Promise.resolve();
