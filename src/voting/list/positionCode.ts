import { isSequential } from '@/core/values/collections';
import type { VoteCompetition } from '../state/voteCompetition';

export type PositionCode = 0 | 1 | 2 | 3 | -1;

/**
 * What a song's place in the competition means: 0 for the winner, 1 for going on to the final, 2
 * for still in the contest, 3 for out, -1 for nothing.
 */
export function positionCode(
  positions: VoteCompetition['positions'],
  finalPosition: number,
): PositionCode {
  if (isSequential(positions)) return finalPosition === 1 ? 0 : -1;
  return finalPosition > 0 ? ((positions?.[finalPosition] ?? -1) as PositionCode) : -1;
}
