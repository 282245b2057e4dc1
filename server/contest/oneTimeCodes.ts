import { randomInt } from 'node:crypto';
import type { JsonRecord } from '../wire/json';
import type { Outbox } from './outbox';

interface Pending {
  code: string;
  /** What the service must know once the code is typed, such as the new e-mail address. */
  details: JsonRecord;
  /** How many wrong codes have been typed instead. */
  misses: number;
}

/** After so many wrong codes the right one is worthless, so that nobody can find it by trying. */
const MOST_MISSES = 10;

/** Codes that were sent, but not used yet. For each purpose only the newest one is valid. */
export class OneTimeCodes {
  private readonly pending = new Map<string, Pending>();

  constructor(private readonly outbox: Outbox) {}

  /** Sends a new code. With `link`, the message also has a link that contains the code. */
  send(purpose: string, to: string, details: JsonRecord, link?: (code: string) => string) {
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    this.pending.set(purpose, { code, details, misses: 0 });
    this.outbox.send({ to, code, link: link?.(code) ?? null });
  }

  /**
   * Returns the details of this code. It stays valid until `used` is called, or until ten wrong
   * codes were typed.
   */
  check(purpose: string, code: unknown): JsonRecord | undefined {
    const pending = this.pending.get(purpose);
    if (pending?.code === String(code)) return pending.details;
    if (pending && ++pending.misses === MOST_MISSES) this.pending.delete(purpose);
    return undefined;
  }

  used(purpose: string) {
    this.pending.delete(purpose);
  }

  clear() {
    this.pending.clear();
  }
}
