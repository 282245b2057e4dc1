/*
 * Keeps the quiz's games, categories and finished results in the store, and defines the actions
 * that change them. Apart from `setCategories`, each action carries the viewer's id, and its case
 * touches only that viewer's list. Games and results are separate lists: a result that is noted as
 * seen changes nothing in `games`. Every change makes new objects and leaves the old ones as they
 * are, which the memoized selectors depend on.
 */
import * as v from '@/core/shapes';
import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import { quizCategory, storedGame, type QuizCategory, type QuizGame } from './records';

/**
 * Games and results are stored by the id of the viewer who has loaded them. They stay after a
 * sign-out.
 */
export interface QuizState {
  /**
   * A viewer who hasn't loaded anything has no entry, so readers need a fallback for undefined.
   */
  games: Record<string, QuizGame[]>;
  categories: QuizCategory[];
  /**
   * Each viewer's finished games. `hasFlashed` is true once the viewer has seen the result. A
   * declined game is added only when the viewer has been told that it was declined.
   */
  newResults: Record<string, (QuizGame & { hasFlashed: boolean })[]>;
}

/**
 * The caller passes the viewer's id, because the reducer sees only the quiz's own state.
 */
const ofOne = (game: QuizGame, userId: string) => ({ game, userId });
const ofSeveral = (games: QuizGame[], userId: string) => ({ games, userId });

export const onInitGame = action('onInitGame', ofOne);
export const onGetGames = action('onGetGames', ofSeveral);
export const onGetGame = action('onGetGame', ofOne);
export const onGetResult = action('onGetResult', ofOne);
export const setCategories = action<QuizCategory[]>('setCategories');
export const addNewResults = action('addNewResults', ofSeveral);
export const updateNewResults = action('updateNewResults', ofSeveral);

const withId = <Game extends QuizGame>(games: Game[], id: string) =>
  games.find((game) => game.id === id);

/**
 * `edit` gets an empty list if the viewer has none yet. It must return a new list and not change
 * the one that it gets.
 */
const editGames = (state: QuizState, userId: string, edit: (held: QuizGame[]) => QuizGame[]) => ({
  ...state,
  games: { ...state.games, [userId]: edit(state.games[userId] ?? []) },
});

/**
 * Adds the games that aren't held yet, with the given `hasFlashed`. A held one keeps its first
 * record, and its flag can only go from false to true: adding a seen game again with false doesn't
 * make it flash again.
 */
function noteResults(state: QuizState, games: QuizGame[], userId: string, hasFlashed: boolean) {
  const held = state.newResults[userId] ?? [];
  const known = held.map((one) =>
    hasFlashed && withId(games, one.id) ? { ...one, hasFlashed } : one,
  );
  const fresh = games.filter(({ id }) => !withId(held, id)).map((one) => ({ ...one, hasFlashed }));
  // With nothing to add or mark, the same state goes back, so selectors needn't compute again.
  if (!fresh.length && !hasFlashed) return state;
  return { ...state, newResults: { ...state.newResults, [userId]: [...known, ...fresh] } };
}

const initial: QuizState = { games: {}, categories: [], newResults: {} };

const lists = v.record(v.string(), v.array(storedGame));
const stored = v.object({ games: lists, categories: v.array(quizCategory), newResults: lists });

/**
 * The cases differ in what they do with a held game. `onGetGames` takes its list as complete, so
 * games that are missing from it disappear, but it merges each game into the held one, or a loaded
 * `result` would be lost. `onGetGame` replaces the whole game or appends it. `onGetResult` merges,
 * and ignores a game that isn't held.
 */
export const quizReducer = reducerOf(initial, stored)
  .on(onInitGame, (state, { game, userId }) =>
    // A list that was loaded meanwhile may have the game already.
    editGames(state, userId, (held) => (withId(held, game.id) ? held : [...held, game])),
  )
  .on(onGetGames, (state, { games, userId }) =>
    editGames(state, userId, (held) =>
      games.map((game) => ({ ...withId(held, game.id), ...game })),
    ),
  )
  .on(onGetGame, (state, { game, userId }) =>
    editGames(state, userId, (held) =>
      withId(held, game.id)
        ? held.map((one) => (one.id === game.id ? game : one))
        : [...held, game],
    ),
  )
  .on(onGetResult, (state, { game, userId }) =>
    withId(state.games[userId] ?? [], game.id)
      ? editGames(state, userId, (held) =>
          held.map((one) => (one.id === game.id ? { ...one, ...game } : one)),
        )
      : state,
  )
  .on(setCategories, (state, categories) => ({ ...state, categories }))
  .on(addNewResults, (state, { games, userId }) => noteResults(state, games, userId, false))
  .on(updateNewResults, (state, { games, userId }) => noteResults(state, games, userId, true));

declare module '@/core/store/RootState' {
  interface RootState {
    quiz: QuizState;
  }
}
