import { late } from '../late/late';
import { createCrashReports } from './createCrashReports';

const loadSentry = late(() => import('./browserSentry'), { prefetch: false });

/** Sentry's code is loaded only at the first failure, because most viewers never need it. */
export const crashReports = createCrashReports(async (options, capture) => {
  window.addEventListener('error', ({ error, message }) => capture(error ?? message));
  window.addEventListener('unhandledrejection', ({ reason }) => capture(reason));
  let opened: Promise<(error: unknown) => void> | undefined;
  return (error) => {
    opened ??= loadSentry.insist().then(({ openSentry }) => openSentry(options));
    opened.then((send) => send(error)).catch(() => undefined);
  };
});
