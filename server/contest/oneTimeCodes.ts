import { randomInt } from 'node:crypto';
import type { JsonRecord } from '../wire/json';
import type { Outbox } from './outbox';

interface Pending {
  code: string;
  /** What the code is for, as the one who asked for it has told. */
  details: JsonRecord;
}

/** Codes that wait to be typed in. For each purpose only the newest one counts. */
export class OneTimeCodes {
  private readonly pending = new Map<string, Pending>();

  constructor(private readonly outbox: Outbox) {}

  /** `link` makes the address that carries the code, where the message has one. */
  send(purpose: string, to: string, details: JsonRecord, link?: (code: string) => string) {
    // Six digits, zeros at the front included.
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    this.pending.set(purpose, { code, details });
    this.outbox.send({ to, code, link: link?.(code) ?? null });
  }

  /** What was asked for with this code; the code stays good until it is `used`. */
  check(purpose: string, code: unknown): JsonRecord | undefined {
    const pending = this.pending.get(purpose);
    return pending && pending.code === String(code) ? pending.details : undefined;
  }

  used(purpose: string) {
    this.pending.delete(purpose);
  }

  clear() {
    this.pending.clear();
  }
}
