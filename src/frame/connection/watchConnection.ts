const RETRIES = 3;
const PAUSE = 2000;

interface Surroundings {
  /** Whether a server answers. */
  probe: () => Promise<boolean>;
  report: (isConnected: boolean) => void;
  /** Called when the connection is back, even after a very short gap. */
  onReturn: () => void;
}

/**
 * When the phone says that the connection is lost, this asks up to four times whether a server
 * answers. It reports the loss only if all tries fail.
 */
export function watchConnection({ probe, report, onReturn }: Surroundings) {
  let isConnected = false;
  let isDoubted = false;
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
    wasLost = true;
    if (failures === RETRIES || isOver) return false;
    failures += 1;
    clearTimeout(retry);
    return new Promise((resolve) => {
      retry = setTimeout(() => resolve(isConnected || check()), PAUSE);
    });
  }

  return {
    /** Call it whenever the phone says whether it has a connection. */
    hear(isPhoneConnected: boolean) {
      if (isPhoneConnected) {
        wasLost ||= isDoubted;
        isDoubted = false;
        return settle(true);
      }
      // Some phones report a lost connection whenever the signal changes, although a server still
      // answers.
      isDoubted = true;
      isConnected = false;
      clearTimeout(retry);
      void check().then(settle);
    },
    stop() {
      isOver = true;
      clearTimeout(retry);
    },
  };
}
