import { reloadAppAsync } from 'expo';

/** Runs the app's code anew, from its first line. */
export const restart = (): void => void reloadAppAsync().catch(() => {});
