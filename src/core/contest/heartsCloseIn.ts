import type { RootState } from '../store/RootState';
import { sameJson } from '../values/compare';
import type { ContestState } from './contestState';
import { serverTime } from './serverTime';

/**
 * The members that decide which hearts can be given. `onStage` isn't one of them: a new song on
 * stage doesn't end the voting for any other.
 */
const DECIDING: (keyof ContestState)[] = [
  'voting',
  'votingClosed',
  'round',
  'roundMode',
  'competitionNr',
  'live',
];

/**
 * The milliseconds until a planned change after which some hearts can't be given any more. Infinity
 * if none is planned.
 */
export function heartsCloseIn({ app }: RootState): number {
  const { current, next } = app.state;
  const left = (next.ts ?? 0) - serverTime();
  if (left <= 0) return Infinity;
  return DECIDING.some((one) => one in next && !sameJson(next[one], current[one]))
    ? left
    : Infinity;
}

const A_MINUTE = 60_000;

/**
 * Whether the voting for some songs ends within a minute, so that no heart can wait long to be
 * sent.
 */
export const isLastMinute = (state: RootState): boolean => heartsCloseIn(state) < A_MINUTE;
