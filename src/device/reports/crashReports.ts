import { late } from '../late/late';
import { createCrashReports } from './createCrashReports';

const loadSentry = late(() => import('@sentry/react-native'));

/**
 * Sentry's package reports unhandled errors by itself, native crashes included. So the app calls
 * `capture` only for errors that it has caught.
 */
export const crashReports = createCrashReports(async (options) => {
  const { init, captureException, setTags } = loadSentry.now() ?? (await loadSentry());
  init({ ...options, enableAutoSessionTracking: false, enableAutoPerformanceTracing: false });
  // Reports of native crashes get only the tags that are set this way.
  setTags(options.initialScope.tags);
  return (error) => void captureException(error);
});
