import { createCrashReports } from './createCrashReports';

export const crashReports = createCrashReports((capture) => {
  window.addEventListener('error', ({ error }) => void capture(error));
  window.addEventListener('unhandledrejection', ({ reason }) => void capture(reason));
});
