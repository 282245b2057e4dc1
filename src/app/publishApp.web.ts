import { late } from '@/device/late/late';

/**
 * Makes `window.app`, with which developers and browser tests reach the running app. Its code is
 * large, so it is loaded late. Until then, `window.app` is undefined: read it again a moment later.
 */
export function publishApp(): void {
  // Read the variable itself, not `build.environment`. Only then can the bundler remove this code
  // from a released build.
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
