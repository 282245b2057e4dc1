import { BrowserClient, defaultStackParser, makeFetchTransport, Scope } from '@sentry/browser';

import type { ReportOptions } from './createCrashReports';

/**
 * Returns a function that reports an error. Nothing else is reported: this client doesn't look for
 * errors by itself.
 */
export function openSentry({ initialScope, ...options }: ReportOptions) {
  const client = new BrowserClient({
    ...options,
    transport: makeFetchTransport,
    stackParser: defaultStackParser,
    integrations: [],
  });
  const scope = new Scope().update(initialScope);
  scope.setClient(client);
  client.init();
  return (error: unknown) => void scope.captureException(error);
}
