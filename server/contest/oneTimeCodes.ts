import { randomInt } from 'node:crypto';
import type { JsonRecord } from '../wire/json';
import type { Outbox } from './outbox';

interface Pending {
  code: string;
  /** What the code is for. */
  details: JsonRecord;
}

/** Codes that haven't been typed in yet. For each purpose only the newest one is valid. */
export class OneTimeCodes {
  private readonly pending = new Map<string, Pending>();

  constructor(private readonly outbox: Outbox) {}

  /** `link` makes the address with the code, if the message has one. */
  send(purpose: string, to: string, details: JsonRecord, link?: (code: string) => string) {
    // Always six digits, with zeros at the front.
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    this.pending.set(purpose, { code, details });
    this.outbox.send({ to, code, link: link?.(code) ?? null });
  }

  /** Returns the details of this code. It stays valid until `used` is called. */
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
