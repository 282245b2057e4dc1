import { useState } from 'react';

export interface Refresh {
  isRunning: boolean;
  start(): void;
}

/** Only one refresh at a time. `work` itself must report its failures. */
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
