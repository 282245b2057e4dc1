import type { ErrorEvent } from '@sentry/browser';

import { anonymous } from './anonymous';

export interface CrashSettings {
  /** The project's address at Sentry, with its public key. */
  endpoint: string;
  environment: string;
  tags: Record<string, string>;
}

type Capture = (error: unknown) => void;

// The most reports in one run of the app. So a fault that repeats on every phone can't flood the
// service.
const MOST_REPORTS = 20;

/** The options of Sentry, whose packages for phones and for browsers take the same ones. */
function optionsOf({ endpoint, environment, tags }: CrashSettings) {
  const sent = new Set<string>();
  return {
    dsn: endpoint,
    environment,
    initialScope: { tags },
    sendDefaultPii: false,
    sendClientReports: false,
    // Breadcrumbs would reveal every request and every screen.
    maxBreadcrumbs: 0,
    beforeSend(event: ErrorEvent): ErrorEvent | null {
      const report = anonymous(event);
      const fault = JSON.stringify(report.exception);
      if (sent.has(fault) || sent.size >= MOST_REPORTS) return null;
      sent.add(fault);
      return report;
    },
  };
}

export type ReportOptions = ReturnType<typeof optionsOf>;

/**
 * `open` starts the package that sends the reports. Errors that come earlier are sent when it is
 * ready.
 */
export function createCrashReports(
  open: (options: ReportOptions, capture: Capture) => Promise<Capture>,
) {
  const early: unknown[] = [];
  let send: Capture = (error) => void (early.length < MOST_REPORTS && early.push(error));
  const capture: Capture = (error) => send(error);
  return {
    /** If the package can't be started, the app runs without reports. */
    start(settings: CrashSettings): void {
      open(optionsOf(settings), capture).then(
        (opened) => {
          send = opened;
          early.splice(0).forEach(opened);
        },
        () => undefined,
      );
    },
    capture,
  };
}
