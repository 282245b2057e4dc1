import { late } from '@/device/late/late';

/**
 * Offers `window.app`. It draws in much that the first screen does without, so it is undefined
 * until the app has been idle, or for a moment after somebody has first asked for it.
 */
export function publishApp(): void {
  // Spelled out, so that the bundler leaves the handle out of a released build.
  if (process.env.EXPO_PUBLIC_ENVIRONMENT !== 'live') {
    const handle = late(() => import('./appHandle.web'));
    Object.defineProperty(window, 'app', {
      get() {
        void handle.insist();
        return handle.now()?.appHandle;
      },
    });
  }
}
