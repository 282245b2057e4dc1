import { createSelector, weakMapMemoize } from 'reselect';

import { currentUser, viewerId } from '@/backend/user/currentUser';
import type { RootState } from '@/core/store/RootState';
import { formatFriend } from '@/friends/state/formatFriend';
import { isOpen } from './moveTime';
import type { QuizGame } from './records';

/** What the quiz shows of a player. */
export interface Player {
  userId: string;
  username?: string | null;
  profileImage?: string | null;
  jury?: number;
  /** true if the profile service doesn't know the id. */
  missing?: boolean;
}

/** A game as the screens use it. */
export interface ShownGame extends QuizGame {
  opponentId?: string;
  /** Missing until the profile is loaded. */
  opponent?: Player;
}

type People = Record<string, Partial<Player> | undefined>;

const NO_GAMES: never[] = [];

const friendsOf = (state: RootState): People | undefined => currentUser(state)?.friends;
const cacheOf = (state: RootState): People => state.palvoUsers;

export const opponentIdOf = ({ p1, p2 }: QuizGame, userId: string) =>
  (p2 === userId ? p1 : p2) || undefined;

const formatted = weakMapMemoize((record: Partial<Player>, userId: string): Player =>
  formatFriend({ ...record, userId }),
);

function profileAmong(cache: People, friends: People | undefined, userId = '') {
  const record = [cache[userId], friends?.[userId]].find((one) => one?.userId);
  return record && formatted(record, userId);
}

export const profileOf = (state: RootState, userId: string) =>
  profileAmong(cacheOf(state), friendsOf(state), userId);

/** Memoized, because a new object would restart the two seconds that `WinnerDialog` waits. */
const shown = weakMapMemoize(
  (game: QuizGame, opponentId?: string, opponent?: Player): ShownGame => ({
    ...game,
    opponentId,
    opponent,
  }),
);

const withOpponents = (gamesIn: (state: RootState) => QuizGame[]) =>
  createSelector([gamesIn, viewerId, cacheOf, friendsOf], (games, userId, cache, friends) =>
    games.map((game) => {
      const opponentId = opponentIdOf(game, userId);
      return shown(game, opponentId, profileAmong(cache, friends, opponentId));
    }),
  );

/** The viewer's stored games, without their opponents' profiles. */
export const storedGames = (state: RootState): QuizGame[] =>
  state.quiz.games[viewerId(state)] ?? NO_GAMES;

export const gamesOf = withOpponents(storedGames);

export const gameOf = (state: RootState, gameId: string) =>
  gamesOf(state).find(({ id }) => id === gameId);

/** Finished games whose result the viewer hasn't seen, the newest first. */
export const unseenResults = withOpponents(
  createSelector(
    [(state: RootState) => state.quiz.newResults[viewerId(state)] ?? NO_GAMES],
    (results) =>
      results
        .filter(({ hasFlashed }) => !hasFlashed)
        .sort((a, b) => (b.latestActionTime ?? 0) - (a.latestActionTime ?? 0)),
  ),
);

/** Whether the viewer has been told how a game has ended. */
export const isToldOf = (state: RootState, gameId: string): boolean =>
  !!state.quiz.newResults[viewerId(state)]?.some(
    ({ id, hasFlashed }) => id === gameId && hasFlashed,
  );

/** The ids of the opponents whose profiles aren't loaded. */
export const unknownOpponents = createSelector([gamesOf], (games) =>
  [...new Set(games.flatMap(({ opponent, opponentId }) => (!opponent && opponentId) || []))].sort(),
);

export const hasOpenGame = (games: ShownGame[], playerId?: string) =>
  games.some((game) => game.opponentId === playerId && isOpen(game));
