import { doOnce } from '@/backend/unfinished/doOnce';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { Failure, failureCode, meaningOf } from '@/core/values/failures';
import { createTurns } from '@/core/values/lateAnswers';
import { getPalvoUser } from '@/friends/state/getPalvoUser';
import { isLate, isOpen } from './moveTime';
import { CHANGE, quizApi } from './quizApi';
import {
  gameList,
  gameWithResult,
  quizCategory,
  quizGame,
  randomGame,
  type NewGame,
  type QuizGame,
} from './records';
import { groupGames } from './rules';
import { gamesOf, hasOpenGame, opponentIdOf, profileOf, storedGames } from './selectors';
import {
  addNewResults,
  onGetGame,
  onGetGames,
  onGetResult,
  onInitGame,
  setCategories,
  updateNewResults,
} from './slice';

const idsOf = (games: QuizGame[]) => games.map(({ id }) => id);

/**
 * The calls for the list of games. When the viewer starts or declines a game, a list that is on its
 * way is out of date, and isn't stored.
 */
const lists = createTurns();

/**
 * Reads the viewer's games, except during a round, when no screen lists them. Resolves with whether
 * there is a new list.
 */
export const getGames = () =>
  forViewer(async (dispatch, getState, { userId }) => {
    if (getState().life.inGameRound) return false;
    const turn = lists.draw();
    const games = await quizApi.get(['games'], gameList).catch(() => undefined);
    if (!games || !turn.claim()) return false;
    const known = idsOf(storedGames(getState()));
    const finished = games.filter((game) => game.finished);
    // On a new device, games that ended long ago are no news, so mark their results as seen.
    const old = finished.filter((game) => isLate(game) && !known.includes(game.id));
    if (old.length) dispatch(updateNewResults(old, userId));
    if (finished.length) dispatch(addNewResults(finished, userId));
    dispatch(onGetGames(games, userId));
    return true;
  });

/** Don't wait for this: until the profile has come, the game shows without the opponent's name. */
const lookUpOpponent =
  (game: QuizGame, userId: string): Thunk<void> =>
  (dispatch, getState) => {
    const opponentId = opponentIdOf(game, userId);
    if (opponentId && !profileOf(getState(), opponentId)) void dispatch(getPalvoUser(opponentId));
  };

export const getGame = (gameId: string) =>
  forViewer(async (dispatch, _getState, { userId }) => {
    const game = await quizApi.get(['games', gameId], quizGame);
    dispatch(lookUpOpponent(game, userId));
    dispatch(onGetGame(game, userId));
    return game;
  });

export const getResult = (gameId: string) =>
  forViewer(async (dispatch, _getState, { userId }) => {
    const game = await quizApi.get(['result', gameId], gameWithResult);
    dispatch(lookUpOpponent(game, userId));
    dispatch(onGetResult(game, userId));
  });

const catalogue = v.object({ c: v.listOf(quizCategory) });

export const getCategories = (): Thunk => async (dispatch) => {
  const answer = await quizApi.get(['categories'], catalogue).catch(() => undefined);
  if (answer) dispatch(setCategories(answer.c));
};

/**
 * If the answer to an earlier try was lost, the service may have started a game already. Then this
 * returns that game, unless the viewer has seen it in the overview since, and so wants a new one.
 */
const startGame = (
  name: string,
  ask: () => Promise<NewGame>,
  isIt: (opponentId: string) => boolean,
) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const seen = idsOf(storedGames(getState()));
    // Ask the service, because the list on the device may be old, or missing.
    const before = idsOf(await quizApi.get(['games'], gameList));
    const find = async (known: string[]) => {
      const games = await quizApi.get(['games'], gameList);
      const game = games.find(
        (one) =>
          one.p1 === userId &&
          isOpen(one) &&
          ![...known, ...seen].includes(one.id) &&
          isIt(`${one.p2}`),
      );
      return game && { ...game, opponent: game.p2 };
    };
    const make = () =>
      ask().catch(async (failure: unknown) => {
        // Android repeats a GET whose connection breaks. If the first call has started a game, the
        // service may refuse the second because of it, so look for the game.
        const isRefused = meaningOf(failure) === 'no';
        const made = isRefused && (await find(before).catch(() => undefined));
        if (!made) throw failure;
        return made;
      });
    const change = { before: () => before, find, make };
    const game = await dispatch(doOnce<string[], NewGame>(name, change));
    lists.outdate();
    return game;
  });

/** Resolves with the new game. Its `opponent` is a user id, not a profile as in `ShownGame`. */
export const initQuizWithRandom = () =>
  forViewer(async (dispatch, getState, { userId }) => {
    const isStranger = (id: string) => !currentUser(getState())?.friends?.[id];
    const ask = () => quizApi.get(['initrandom'], randomGame, CHANGE);
    const game = await dispatch(startGame('random game', ask, isStranger));
    if (!game) return undefined;
    dispatch(onInitGame(game, userId));
    dispatch(getGame(game.id)).catch(() => undefined);
    return game;
  });

/** Resolves with the new game. It isn't stored here: `getRound` loads any game that is missing. */
export const initQuizWithFriend = (friendId: string) =>
  forViewer(async (dispatch, getState) => {
    if (!profileOf(getState(), friendId)) await dispatch(getPalvoUser(friendId));
    const friend = profileOf(getState(), friendId);
    if (!friend || friend.missing)
      throw new Failure({ type: 'FORBIDDEN', message: 'Nobody is known by that id.' });
    const ask = () => quizApi.getTransient(['initfriend', friendId], quizGame, CHANGE);
    return dispatch(startGame(`game with ${friendId}`, ask, (id) => id === friendId));
  });

/** Why there is no new game. */
export type NoGame = 'offline' | 'later' | 'full' | 'playing' | 'forbidden' | 'refused';

/**
 * The service hardly says why it refuses a game, so this looks for the reason in the viewer's
 * games.
 */
export const whyNoGame = (failure: unknown, opponentId?: string) =>
  forViewer(async (dispatch, getState, { userId }): Promise<NoGame> => {
    const meaning = meaningOf(failure);
    if (meaning !== 'no') return meaning === 'noAnswer' ? 'offline' : 'later';
    await dispatch(getGames());
    const games = gamesOf(getState());
    // The opponent's challenge isn't in the list until they have played. Only the code tells of it.
    const code = failureCode(failure);
    if (code === 'GAME_EXISTS' || (opponentId && hasOpenGame(games, opponentId))) return 'playing';
    if (groupGames(games, userId).isFull) return 'full';
    return code === 'FORBIDDEN' ? 'forbidden' : 'refused';
  });

/**
 * Declines challenges, or confirms that the viewer has seen declined ones. It stops at the first
 * failure.
 */
export const denyGame = (gameIds: string[]) =>
  forViewer(async (dispatch, getState, { userId }) => {
    let games: QuizGame[] | undefined;
    let hasFailed = false;
    try {
      for (const id of gameIds) {
        // Throws if the viewer has signed out, because the next call would have somebody else's
        // token.
        getState();
        games = await quizApi.get(['deny', id], v.maybe(gameList), CHANGE);
      }
    } catch {
      hasFailed = true;
    }
    lists.outdate();
    // After a failed call, only a new list tells whether the game was declined.
    if (games && !hasFailed) dispatch(onGetGames(games, userId));
    else if (gameIds.length) await dispatch(getGames());
  });
