import { pad } from '@/core/dates';
import { integer } from '@/core/values/numbers';
import type { Competition, Entry } from './seasonRecords';

export interface CallNumbers {
  regular?: string;
  /** Costs more, and most of it is given away. */
  star?: string;
}

/** What a competition's phone numbers end in for an entry: its own digits, else its place. */
function suffixOf(entry: Entry, round: number | undefined): string {
  const own = { 1: entry.phone_round1, 2: entry.phone_round2 }[round ?? 0];
  const place = integer(entry.start_number) || 0;
  return own ?? String(place > 0 ? pad(place) : place);
}

/** The numbers to call for an entry; the blanks between the digits come with the texts. */
export function callNumbers(
  { phone_1, phone_2 }: Pick<Competition, 'phone_1' | 'phone_2'>,
  entry: Entry,
  round: number | undefined,
): CallNumbers {
  const suffix = suffixOf(entry, round);
  return { regular: phone_1 && phone_1 + suffix, star: phone_2 && phone_2 + suffix };
}
