import { isSequential } from '@/core/values/collections';
import type { VoteCompetition } from '../state/voteCompetition';

export type PositionCode = 0 | 1 | 2 | 3 | -1;

/**
 * What a song's place in the competition means: 0 is the winner, 1 goes on to the final, 2 goes on
 * to the qualification for the final, 3 is out. Any other place, or none, is -1.
 */
export function positionCode(
  positions: VoteCompetition['positions'],
  finalPosition: number,
): PositionCode {
  if (isSequential(positions)) return finalPosition === 1 ? 0 : -1;
  return finalPosition > 0 ? ((positions?.[finalPosition] ?? -1) as PositionCode) : -1;
}
