import { isSequential } from '@/core/values/collections';
import type { VoteCompetition } from '../state/voteCompetition';

/** How a card tells a result. */
export type PositionCode = 0 | 1 | 2 | 3 | -1;

/** What a final place means: 0 the winner, 1 to the final, 2 still in, 3 out, -1 nothing to tell. */
export function positionCode(
  positions: VoteCompetition['positions'],
  finalPosition: number,
): PositionCode {
  if (isSequential(positions)) return finalPosition === 1 ? 0 : -1;
  return finalPosition > 0 ? ((positions?.[finalPosition] ?? -1) as PositionCode) : -1;
}
