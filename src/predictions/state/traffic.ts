import type { Places } from './records';

/** What is under way between the device and the service, for one competition of one viewer. */
export class Traffic {
  /** Changes are numbered from 1: the latest one, and the latest of each kind. */
  latest = 0;
  stored = 0;
  completed = 0;
  broken = 0;
  /** The last incomplete prediction. */
  draft: Places = {};

  private calls = 0;
  private last: Promise<unknown> = Promise.resolve();
  private timer: ReturnType<typeof setTimeout> | undefined;

  get isBusy(): boolean {
    return this.calls > 0 || this.timer !== undefined;
  }

  /** Calls leave one at a time, in order. A call must not reject. */
  inTurn(call: () => Promise<void>): Promise<void> {
    this.calls += 1;
    const done = this.last.then(call).finally(() => (this.calls -= 1));
    this.last = done;
    return done;
  }

  /** Replaces the call that waits for its time, if there is one. */
  after(milliseconds: number, call: () => Promise<void>): void {
    this.cancelWaiting();
    this.timer = setTimeout(() => {
      this.timer = undefined;
      void this.inTurn(call);
    }, milliseconds);
  }

  cancelWaiting(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }
}
