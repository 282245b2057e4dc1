import type { RootState } from '../store/RootState';
import { sameJson } from '../values/compare';
import type { ContestState } from './contestState';
import { serverTime } from './serverTime';

/**
 * The fields of the contest's state that decide which songs can get hearts. `onStage` isn't one of
 * them: when the next song goes on stage, the voting for the others goes on.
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
 * The milliseconds until the planned change, if it may end the voting for some songs. Otherwise
 * Infinity.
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
 * Whether the voting for some songs may end within a minute. Hearts must then be sent soon, or they
 * may come too late.
 */
export const isLastMinute = (state: RootState): boolean => heartsCloseIn(state) < A_MINUTE;
