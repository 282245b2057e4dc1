import { late } from '@/device/late/late';

/**
 * Makes `window.app`. It needs much code that the first screen doesn't, so it is undefined until
 * the app has been idle, or for a moment after it was first read.
 */
export function publishApp(): void {
  // With `build.environment`, the bundler couldn't remove this from a released build.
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
