import { globalStore } from '@/core/store/globalStore';
import type { Places } from './records';

/** The calls for a viewer's prediction of one competition. */
class Traffic {
  /** Changes have numbers, starting at 1: the latest change, and the latest that was stored. */
  latest = 0;
  stored = 0;
  completed = 0;
  broken = 0;
  /** The last incomplete prediction. */
  draft: Places = {};

  private calls = 0;
  private isDropped = false;
  private last: Promise<unknown> = Promise.resolve();
  private timer: ReturnType<typeof setTimeout> | undefined;

  get isBusy(): boolean {
    return this.calls > 0 || this.timer !== undefined;
  }

  /** Sends calls one after the other. A call must not reject. */
  inTurn(call: () => Promise<unknown>): Promise<unknown> {
    this.calls += 1;
    const done = this.last
      .then(() => (this.isDropped ? undefined : call()))
      .finally(() => (this.calls -= 1));
    this.last = done;
    return done;
  }

  /** Sends a call after a while. It replaces one that is still waiting. */
  after(milliseconds: number, call: () => Promise<unknown>): void {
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

  drop(): void {
    this.isDropped = true;
    this.cancelWaiting();
  }
}

let session: Map<number, Traffic> | undefined;

/** The calls for the signed-in viewer's predictions, by competition id. Removed when they leave. */
export function viewersTraffic(): Map<number, Traffic> {
  if (session) return session;
  const all = (session = new Map<number, Traffic>());
  const viewer = globalStore.getState().user.currentUserId;
  const stop = globalStore.subscribe(() => {
    if (globalStore.getState().user.currentUserId === viewer) return;
    stop();
    session = undefined;
    all.forEach((traffic) => traffic.drop());
  });
  return all;
}

export function trafficOf(cid: number): Traffic {
  const all = viewersTraffic();
  const traffic = all.get(cid) ?? new Traffic();
  all.set(cid, traffic);
  return traffic;
}
