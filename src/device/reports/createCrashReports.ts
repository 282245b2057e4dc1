import { describeError } from './describeError';

export interface CrashSettings {
  /** Without one nothing is sent. */
  endpoint: string;
  environment: string;
  tags: Record<string, string>;
}

// One fault in a loop on every phone must not flood the service.
const MOST_REPORTS = 20;

/** Sends failures as JSON; `watch` calls its argument for each that nobody caught. */
export function createCrashReports(watch: (capture: (error: unknown) => Promise<void>) => void) {
  const sent = new Set<string>();
  let settings: CrashSettings | undefined;

  async function capture(error: unknown): Promise<void> {
    if (!settings?.endpoint) return;
    const { endpoint, environment, tags } = settings;
    const described = describeError(error);
    const fault = JSON.stringify(described);
    if (sent.has(fault) || sent.size >= MOST_REPORTS) return;
    sent.add(fault);
    const report = { ...described, environment, tags, at: new Date().toISOString() };
    await fetch(endpoint, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(report),
      keepalive: true,
    }).catch(() => {});
  }

  return {
    start(given: CrashSettings) {
      if (!settings) watch(capture);
      settings = given;
    },
    capture,
  };
}
