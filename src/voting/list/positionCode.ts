import { isSequential } from '@/core/values/collections';
import type { VoteCompetition } from '../state/voteCompetition';

/** What a card shows as result. */
export type PositionCode = 0 | 1 | 2 | 3 | -1;

/**
 * What a place means: 0 for the winner, 1 for the final, 2 for still in, 3 for out, -1 for nothing.
 */
export function positionCode(
  positions: VoteCompetition['positions'],
  finalPosition: number,
): PositionCode {
  if (isSequential(positions)) return finalPosition === 1 ? 0 : -1;
  return finalPosition > 0 ? ((positions?.[finalPosition] ?? -1) as PositionCode) : -1;
}
