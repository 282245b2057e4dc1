import { useState } from 'react';

export interface Refresh {
  isRunning: boolean;
  start(): void;
}

/** One refresh at a time. Telling of a failure is up to whoever does the work. */
export function useRefresh(work?: () => Promise<unknown>): Refresh | undefined {
  const [isRunning, setRunning] = useState(false);
  if (!work) return undefined;
  const end = () => setRunning(false);
  return {
    isRunning,
    start() {
      if (isRunning) return;
      setRunning(true);
      work().then(end, end);
    },
  };
}
