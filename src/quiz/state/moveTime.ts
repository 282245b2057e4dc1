import { MOVE_TIME } from '@/core/contest/rules';
import { serverTime } from '@/core/contest/serverTime';
import type { QuizGame } from './records';

/** Whether the latest move was so long ago that the next one would come too late. */
export const isLate = ({ latestActionTime }: QuizGame): boolean =>
  latestActionTime !== undefined && serverTime() - latestActionTime > MOVE_TIME;

export const isDeclined = ({ state }: QuizGame): boolean => state === -1;

/**
 * Whether a game goes on. `finished` alone doesn't tell: it may still be false for a declined game,
 * or for one in which a player is too late.
 */
export const isOpen = (game: QuizGame): boolean =>
  !game.finished && !isDeclined(game) && !isLate(game);
