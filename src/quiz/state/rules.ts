import { MOST_GAMES } from '@/core/contest/rules';
import { approximateTimeLeft } from '@/core/dates';
import { isDeclined, isOpen } from './moveTime';
import type { QuizGame } from './records';
import type { ShownGame } from './selectors';

/** Sorts the viewer's games into the lists of the quiz's overview. */
export function groupGames(games: ShownGame[], userId: string) {
  const open = games.filter(isOpen);
  const isMine = ({ nextPlayer }: ShownGame) => nextPlayer === userId;
  const ongoing = open.filter(({ state }) => state > 0);
  const challenges = open.filter(({ state }) => state === 0);
  // The viewer has started these games, but hasn't finished the first round. So it is still their
  // turn.
  const begun = challenges.filter((game) => isMine(game) && game.p1 === userId);
  const incoming = challenges.filter((game) => isMine(game) && game.p1 !== userId && game.opponent);
  const sent = challenges.filter((game) => !isMine(game) && game.p2 !== userId);
  return {
    myTurn: [...begun, ...ongoing.filter(isMine)],
    theirTurn: [...sent, ...ongoing.filter((game) => !isMine(game))],
    incoming,
    finished: games.filter(({ finished }) => finished),
    declined: games.filter((game) => isDeclined(game) && game.p1 === userId),
    isFull: ongoing.length + begun.length + incoming.length + sent.length >= MOST_GAMES,
  };
}

/** How many of the 24 hours for a move are left. */
export function hoursLeft({ latestActionTime }: QuizGame): number | undefined {
  if (!latestActionTime) return undefined;
  // If the device's clock is slow, the last move may still lie ahead.
  return Date.now() <= latestActionTime ? 24 : approximateTimeLeft(latestActionTime, true);
}

/** The viewer's points, then the opponent's. */
export const pointsOf = ({ p1, score: [first, second] }: QuizGame, userId: string) =>
  p1 === userId ? [first, second] : [second, first];

/** Leaves out rounds that the viewer hasn't played: they would show the opponent's answers. */
export const roundRows = ({ result, opponentId = '' }: ShownGame, userId: string) =>
  Object.entries(result?.rounds ?? {})
    .filter(([, { answers }]) => answers[userId]?.length !== 0)
    .sort(([one], [other]) => Number(one) - Number(other))
    .map(([number, { category, answers }]) => ({
      number,
      title: category?.title ?? '',
      marks: [userId, opponentId]
        .slice(0, Object.keys(answers).length)
        .map((id) => answers[id] ?? []),
    }));

/** The points in the result of a game: the viewer's, then the opponent's. */
export const resultPoints = ({ result, opponentId = '' }: ShownGame, userId: string) =>
  [userId, opponentId].map((id) => result?.score[id] ?? 0);
