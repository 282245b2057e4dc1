import { merge, type JsonRecord } from '../wire/json';

/** A stretch of the broadcast: how long it lasts, and what it changes in the contest's state. */
export interface ShowStep {
  seconds: number;
  state: JsonRecord;
}

interface Past {
  state: JsonRecord;
  until: number;
}

/** For so long a vote may be on its way after its song was closed. */
const GRACE = 60_000;

/**
 * The broadcast. It goes from step to step by itself, after the last one from the start again,
 * and moves on when somebody looks, so it needs no timer. A director may hold it.
 */
export class Show {
  private current: JsonRecord | undefined;
  private next: JsonRecord | undefined;
  private past: Past[] = [];
  private step = 0;
  private isHeld = false;

  constructor(
    basis: JsonRecord,
    private readonly steps: ShowStep[],
  ) {
    const now = Date.now();
    this.current = merge(basis, { ...steps[0]?.state, ots: now });
    this.planNext(now);
  }

  state(): { c?: JsonRecord; n?: JsonRecord } {
    this.moveOn();
    return { c: this.current, n: this.next };
  }

  /** Changes the state and holds the show there; null removes a whole block. */
  direct(changes: { c?: JsonRecord | null; n?: JsonRecord | null }) {
    this.moveOn();
    if (!this.isHeld) this.next = undefined;
    this.isHeld = true;
    if (changes.c !== undefined)
      this.replace(Date.now(), changes.c && merge(this.current, changes.c));
    if (changes.n !== undefined) this.next = changes.n ? merge(this.next, changes.n) : undefined;
  }

  /** The state now and those that ended so lately that their votes may still be arriving. */
  recent(): JsonRecord[] {
    this.moveOn();
    const since = Date.now() - GRACE;
    const ended = this.past.filter((one) => one.until >= since).map((one) => one.state);
    return this.current ? [this.current, ...ended] : ended;
  }

  private moveOn() {
    for (;;) {
      const due = this.next && Number(this.next.ts);
      if (!due || due > Date.now()) return;
      this.replace(due, merge(this.current, { ...this.next, ts: null }));
      this.next = undefined;
      if (!this.isHeld) this.planNext(due);
    }
  }

  private replace(at: number, state: JsonRecord | null) {
    this.past = this.past.filter((one) => one.until >= at - GRACE);
    if (this.current) this.past.push({ state: this.current, until: at });
    this.current = state ?? undefined;
  }

  private planNext(from: number) {
    const lasts = (this.steps[this.step]?.seconds ?? 0) * 1000;
    this.step = (this.step + 1) % this.steps.length;
    const ts = from + lasts;
    this.next = merge(this.current, { ...this.steps[this.step]?.state, ots: ts, ts });
  }
}
