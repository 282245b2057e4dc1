import { createCrashReports } from './createCrashReports';

interface RejectionTracking {
  allRejections: boolean;
  onUnhandled(id: number, reason: unknown): void;
}

declare const HermesInternal:
  { enablePromiseRejectionTracker?(tracking: RejectionTracking): void } | undefined;

// The system ends the app after an uncaught error; the report gets this long to leave.
const LAST_CALL = 2000;

export const crashReports = createCrashReports((capture) => {
  const handle = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    const limit = new Promise((resolve) => setTimeout(resolve, LAST_CALL));
    void Promise.race([capture(error), limit]).then(() => handle(error, isFatal));
  });
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_, reason) => void capture(reason),
  });
});
