import { late } from '../late/late';
import { createCrashReports } from './createCrashReports';

const loadSentry = late(() => import('@sentry/react-native'));

/** The package hears by itself of what nobody has caught, native crashes included. */
export const crashReports = createCrashReports(async (options) => {
  const { init, captureException, setTags } = loadSentry.now() ?? (await loadSentry());
  init({ ...options, enableAutoSessionTracking: false, enableAutoPerformanceTracing: false });
  // Only what is set this way reaches the reports of native crashes.
  setTags(options.initialScope.tags);
  return (error) => void captureException(error);
});
