import { pad } from '@/core/dates';
import { integer } from '@/core/values/numbers';
import type { Competition, Entry } from './seasonRecords';

export interface CallNumbers {
  regular?: string;
  /** The number for calls that cost more. Most of the money goes to charity. */
  star?: string;
}

/**
 * The last digits of an entry's phone number: those that it has for this round, or its start
 * number.
 */
function suffixOf(entry: Entry, round: number | undefined): string {
  const own = { 1: entry.phone_round1, 2: entry.phone_round2 }[round ?? 0];
  const place = integer(entry.start_number) || 0;
  return own ?? String(place > 0 ? pad(place) : place);
}

/** The phone numbers of an entry as the viewer reads them, such as "099-111 22 01". */
export function callNumbers(
  { phone_1, phone_2 }: Pick<Competition, 'phone_1' | 'phone_2'>,
  entry: Entry,
  round: number | undefined,
): CallNumbers {
  const suffix = suffixOf(entry, round);
  return { regular: phone_1 && phone_1 + suffix, star: phone_2 && phone_2 + suffix };
}
