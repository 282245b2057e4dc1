import { globalStore } from '../store/globalStore';

/** Server time in milliseconds: the device's clock, corrected at the last login. */
export const serverTime = (): number => Date.now() - (globalStore.getState().app.tsDiff ?? 0);

/** Server time in whole seconds. */
export const now = (): number => Math.floor(serverTime() / 1000);
