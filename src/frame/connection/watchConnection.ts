const RETRIES = 3;
const PAUSE = 2000;

interface Surroundings {
  /** Whether the world answers. */
  probe: () => Promise<boolean>;
  report: (isConnected: boolean) => void;
  /** The connection is there after the phone had said otherwise, for however short a time. */
  onReturn: () => void;
}

/**
 * Doubts the phone's word that there is no connection, and asks the world itself. All reports share
 * one retry and one count: a new report takes the place of what the one before was waiting for.
 */
export function watchConnection({ probe, report, onReturn }: Surroundings) {
  let isConnected = false;
  let wasLost = false;
  let isOver = false;
  let failures = 0;
  let retry: ReturnType<typeof setTimeout> | undefined;

  function settle(result: boolean) {
    if (isOver) return;
    clearTimeout(retry);
    failures = 0;
    isConnected = result;
    report(result);
    if (!result || !wasLost) return;
    wasLost = false;
    onReturn();
  }

  async function check(): Promise<boolean> {
    const isReached = await probe();
    if (isConnected || isReached) return true;
    if (failures === RETRIES || isOver) return false;
    failures += 1;
    clearTimeout(retry);
    return new Promise((resolve) => {
      retry = setTimeout(() => resolve(isConnected || check()), PAUSE);
    });
  }

  return {
    /** What the phone says. */
    hear(isPhoneConnected: boolean) {
      if (isPhoneConnected) return settle(true);
      isConnected = false;
      wasLost = true;
      clearTimeout(retry);
      void check().then(settle);
    },
    stop() {
      isOver = true;
      clearTimeout(retry);
    },
  };
}
