import { MOST_HEARTS } from '@/core/contest/contestState';
import type { RoundVotes } from '../state/selectors';

const counted = (votes: number) => (votes === 1 ? ' en röst ' : `${votes} röster`);

/** What a screen reader says of the viewer's hearts for an artist. */
export function spokenVotes(
  artist: string,
  { 1: first = 0, 2: second = 0 }: RoundVotes,
  round: number,
): string {
  const begin = `${artist} Du har lagt `;
  if (round === 1) {
    return first === MOST_HEARTS
      ? `${begin}alla ${first} röster som finns att lägga i omgång1`
      : `${begin}${counted(first)} i omgång1`;
  }
  const now =
    second === MOST_HEARTS ? `alla ${second} röster i omgång 2` : `${counted(second)} i omgång 2`;
  return `${begin}${counted(first)} i omgång ett och ${now}`;
}
