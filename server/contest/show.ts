import { LATE_HEARTS_TIME } from '../../src/core/contest/rules';
import { merge, type JsonRecord } from '../wire/json';

/** A part of the broadcast: how long it takes, and what it changes in the contest's state. */
export interface ShowStep {
  seconds: number;
  state: JsonRecord;
  /** Called when the step begins, for changes outside the contest's state. */
  begin?: (at: number) => void;
}

interface Past {
  state: JsonRecord;
  until: number;
}

/**
 * The broadcast that the local backend plays. It goes from step to step, and stays at the last one.
 * No timer moves it: whenever somebody reads its state, it first catches up with the clock. A
 * director can stop it (`direct`).
 */
export class Show {
  private current: JsonRecord | undefined;
  private next: JsonRecord | undefined;
  private past: Past[] = [];
  private planned: ShowStep | undefined;
  /**
   * Whether somebody has taken over the show with `direct`. Then it no longer goes from step to
   * step, and the made-up viewers don't chat or play by themselves.
   */
  isHeld = false;

  constructor(
    basis: JsonRecord,
    private readonly steps: Iterator<ShowStep, void>,
    start: number,
    private readonly clock: () => number,
  ) {
    this.planned = steps.next().value ?? undefined;
    this.current = merge(basis, { ...this.planned?.state, ots: start });
    this.beginPlanned(start);
  }

  state(): { c?: JsonRecord; n?: JsonRecord } {
    this.moveOn();
    return { c: this.current, n: this.next };
  }

  /**
   * Changes the contest's current state (`c`) or the next one (`n`); null removes it. After that,
   * the show no longer goes from step to step.
   */
  direct(changes: { c?: JsonRecord | null; n?: JsonRecord | null }) {
    this.moveOn();
    if (!this.isHeld) this.next = undefined;
    this.isHeld = true;
    if (changes.c !== undefined)
      this.replace(this.clock(), changes.c && merge(this.current, changes.c));
    if (changes.n !== undefined) this.next = changes.n ? merge(this.next, changes.n) : undefined;
  }

  /** The current state, and those that ended so recently that their votes may still arrive. */
  recent(): JsonRecord[] {
    this.moveOn();
    const since = this.clock() - LATE_HEARTS_TIME;
    const ended = this.past.filter((one) => one.until >= since).map((one) => one.state);
    return this.current ? [this.current, ...ended] : ended;
  }

  /** The state that was on air `ms` milliseconds ago. Only the last minute is known. */
  earlier(ms: number): JsonRecord | undefined {
    this.moveOn();
    const then = this.clock() - ms;
    return this.past.find(({ until }) => until > then)?.state ?? this.current;
  }

  private moveOn() {
    for (;;) {
      const due = this.next && Number(this.next.ts);
      if (!due || due > this.clock()) return;
      this.replace(due, merge(this.current, { ...this.next, ts: null }));
      this.next = undefined;
      if (!this.isHeld) this.beginPlanned(due);
    }
  }

  private replace(at: number, state: JsonRecord | null) {
    this.past = this.past.filter((one) => one.until >= at - LATE_HEARTS_TIME);
    if (this.current) this.past.push({ state: this.current, until: at });
    this.current = state ?? undefined;
  }

  private beginPlanned(from: number) {
    const begun = this.planned;
    begun?.begin?.(from);
    this.planned = this.steps.next().value ?? undefined;
    if (!begun || !this.planned) return;
    const ts = from + begun.seconds * 1000;
    this.next = merge(this.current, { ...this.planned.state, ots: ts, ts });
  }
}
