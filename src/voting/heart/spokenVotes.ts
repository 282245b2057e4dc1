/*
 * Builds one sentence from an artist's name and the viewer's votes, with a special wording when
 * the count of the round equals MOST_HEARTS.
 */
import { MOST_HEARTS } from '@/core/contest/rules';
import { textsOf } from '@/core/texts/texts';
import type { RoundVotes } from '../state/selectors';

const t = textsOf('vote.spoken');

const counted = (votes: number) =>
  votes === 1 ? t('one_vote', ' en röst ') : t('votes', '{{votes}} röster', { votes });

/** What a screen reader says about the viewer's hearts for an artist. */
export function spokenVotes(
  artist: string,
  { 1: first = 0, 2: second = 0 }: RoundVotes,
  round: number,
): string {
  if (round === 1) {
    return first === MOST_HEARTS
      ? t(
          'all_of_round_1',
          '{{artist}} Du har lagt alla {{first}} röster som finns att lägga i omgång1',
          { artist, first },
        )
      : t('round_1', '{{artist}} Du har lagt {{first}} i omgång1', {
          artist,
          first: counted(first),
        });
  }
  // Each round other than 1 ends up here and names both counts. A missing count is 0, so votes of
  // { 1: 2 } are spoken as 2 röster and 0 röster.
  const now =
    second === MOST_HEARTS ? t('all_votes', 'alla {{second}} röster', { second }) : counted(second);
  return t('round_2', '{{artist}} Du har lagt {{first}} i omgång ett och {{now}} i omgång 2', {
    artist,
    first: counted(first),
    now,
  });
}
