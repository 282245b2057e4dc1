import { retryWait } from './retryWait';

const LONGEST_WAIT = 30_000;
/** Only a connection that has lasted this long shows that the service works again. */
const STEADY = 30_000;

/** Counts the tries of a socket or a subscription. The pauses between them grow. */
export class Tries {
  private failures = 0;
  private livesSince = Infinity;
  private timer?: ReturnType<typeof setTimeout>;
  isWaiting = false;

  succeeded() {
    this.livesSince = Date.now();
  }

  again(attempt: () => void) {
    this.cancel();
    if (Date.now() - this.livesSince >= STEADY) this.failures = 0;
    this.livesSince = Infinity;
    this.isWaiting = true;
    this.timer = setTimeout(attempt, retryWait(++this.failures, LONGEST_WAIT));
  }

  cancel() {
    clearTimeout(this.timer);
    this.isWaiting = false;
  }
}
