import { roughTime } from '@/core/calendar';
import { MOVE_TIME } from '@/core/contest/rules';
import { serverTime } from '@/core/contest/serverTime';
import type { QuizGame } from './records';

/** Whether the latest move was so long ago that the next one would come too late. */
export const isLate = ({ latestActionTime }: QuizGame): boolean =>
  latestActionTime !== undefined && serverTime() - roughTime(latestActionTime) > MOVE_TIME;

/** The service may not have noticed yet that a game is over. */
export const isOpen = (game: QuizGame): boolean => !game.finished && !isLate(game);
