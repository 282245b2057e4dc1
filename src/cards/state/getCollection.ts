import { forViewer, watchViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import * as actions from './cardActions';
import { requestSelectedUserCards, requestUserCards, requestUserCardsCount } from './cardsApi';
import { uncrossed, whileChanging } from './crossingCalls';
import type { UserCardRow } from './records';
import { albumOf, collectionOf } from './selectors';

const TRANSFER_PAUSE = 5000;

const askFor =
  <Answer>(
    user: UserRecord,
    request: (user: UserRecord) => Promise<Answer>,
  ): Thunk<Promise<Answer>> =>
  (dispatch, getState) => {
    const assertStaying = watchViewer(getState);
    dispatch(actions.toggleUserLoading(true));
    // `uncrossed` may repeat the call. If the viewer has left by then, stop: the call would go out
    // with the next viewer's token.
    return uncrossed(user.userId, () => (assertStaying(), request(user)));
  };

/**
 * The service lists only cards that the viewer has. So this adds an empty row for each other card
 * that was asked for. The store then removes these cards.
 */
export function rowsOf(asked: string[], listed: UserCardRow[]): UserCardRow[] {
  const owned = new Set(listed.map(({ i }) => i));
  return [...listed, ...asked.filter((id) => !owned.has(id)).map((i) => ({ i }))];
}

const getRows = (request: typeof requestUserCards, askedIn: (state: RootState) => string[]) =>
  forViewer(async (dispatch, getState, user) => {
    const { data } = await dispatch(askFor(user, request));
    dispatch(actions.onGetUserCards(user.userId, rowsOf(askedIn(getState()), data)));
  });

/**
 * @public Reads all copies of all the viewer's cards. Not used today: the screens need only the
 * counts, and the copies of single albums.
 */
export const getUserCards = () =>
  getRows(requestUserCards, (state) => Object.keys(collectionOf(state)));

type Card = { cardId?: string | number; card?: string | number };

/** Reads the viewer's copies of some cards or of one album, with their serial numbers. */
export function getSelectedUserCards(selection: Card[] | { cards: Card[] } | { album: number }) {
  const given = 'cards' in selection ? selection.cards : selection;
  if (!Array.isArray(given)) {
    const idsIn = (state: RootState) => Object.keys(albumOf(state, given.album)?.cards ?? {});
    return getRows((user) => requestSelectedUserCards(user, given), idsIn);
  }
  const body = given.map((one) => ({ cardId: one.cardId ?? one.card }));
  return getRows(
    (user) => requestSelectedUserCards(user, body),
    () => body.map(({ cardId }) => String(cardId)),
  );
}

let repetition: ReturnType<typeof setTimeout> | undefined;

/**
 * Asks again after a pause whether the service has converted the viewer's cards to the new kind. A
 * sign-out resets `transferring`, and so ends the asking.
 */
const askAgainSoon = (): Thunk<void> => (dispatch, getState) => {
  clearTimeout(repetition);
  repetition = setTimeout(() => {
    if (getState().rezeduzi3.transferring) dispatch(getUserCardsCount()).catch(() => {});
  }, TRANSFER_PAUSE);
};

/**
 * Reads how many copies of each card the viewer has. For each album, it also reads on how many days
 * in a row they have fetched cards.
 */
export const getUserCardsCount = (): Thunk =>
  forViewer(async (dispatch, _, user) => {
    const answer = await dispatch(askFor(user, requestUserCardsCount));
    dispatch(actions.transferring(!!answer.transferring));
    if (answer.transferring) return dispatch(askAgainSoon());
    if (answer.streak) dispatch(actions.updateStreaks(answer.streak, user.userId));
    // A card that was given away may still be listed, with no copies.
    const held = answer.data.cards.filter(({ c }) => c !== 0);
    dispatch(actions.onGetUserCardsCount(user.userId, held));
  });

/** Makes a change to the viewer's cards. If changes overlap, the copies are counted again. */
export const changeCopies =
  <Result>(userId: string, change: () => Promise<Result>): Thunk<Promise<Result>> =>
  (dispatch, getState) =>
    whileChanging(userId, change, () => {
      // If the viewer has left, the counts are read when they open the cards again.
      if (getState().user.currentUserId === userId) dispatch(getUserCardsCount()).catch(() => {});
    });

/** Remembers that the viewer has seen this album turn gold. */
export const setAnimated =
  (album: number): Thunk<void> =>
  (dispatch, getState) => {
    const { currentUserId } = getState().user;
    if (currentUserId) dispatch(actions.albumAnimated(album, currentUserId));
  };
