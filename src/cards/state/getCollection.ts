import { forViewer, watchViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Thunk } from '@/core/store/actions';
import * as actions from './cardActions';
import { requestSelectedUserCards, requestUserCards, requestUserCardsCount } from './cardsApi';
import { uncrossed, whileChanging } from './crossingCalls';

const TRANSFER_PAUSE = 5000;

const askFor =
  <Answer>(
    user: UserRecord,
    request: (user: UserRecord) => Promise<Answer>,
  ): Thunk<Promise<Answer>> =>
  (dispatch, getState) => {
    const assertStaying = watchViewer(getState);
    dispatch(actions.toggleUserLoading(true));
    // Asked again after the viewer has left, it would carry the next one's token.
    return uncrossed(user.userId, () => (assertStaying(), request(user)));
  };

const getRows = (request: typeof requestUserCards) =>
  forViewer(async (dispatch, _, user) => {
    const { data } = await dispatch(askFor(user, request));
    dispatch(actions.onGetUserCards(user.userId, data));
  });

/** @public Every copy that the viewer holds. The screens get by with counts and single albums. */
export const getUserCards = () => getRows(requestUserCards);

type Card = { cardId?: string | number; card?: string | number };

/** The viewer's copies of some cards, or of one album, with their serials. */
export function getSelectedUserCards(selection: Card[] | { cards: Card[] } | { album: number }) {
  const given = 'cards' in selection ? selection.cards : selection;
  const body = Array.isArray(given)
    ? given.map((one) => ({ cardId: one.cardId ?? one.card }))
    : given;
  return getRows((user) => requestSelectedUserCards(user, body));
}

let repetition: ReturnType<typeof setTimeout> | undefined;

/** One repetition, however often the cards are opened. A logout lowers the flag, which ends it. */
const askAgainSoon = (): Thunk<void> => (dispatch, getState) => {
  clearTimeout(repetition);
  repetition = setTimeout(() => {
    if (getState().rezeduzi3.transferring) dispatch(getUserCardsCount()).catch(() => {});
  }, TRANSFER_PAUSE);
};

/** How many copies the viewer holds of each card, and the streaks. */
export const getUserCardsCount = (): Thunk =>
  forViewer(async (dispatch, _, user) => {
    const answer = await dispatch(askFor(user, requestUserCardsCount));
    dispatch(actions.transferring(!!answer.transferring));
    if (answer.transferring) return dispatch(askAgainSoon());
    if (answer.streak) dispatch(actions.updateStreaks(answer.streak, user.userId));
    dispatch(actions.onGetUserCardsCount(user.userId, answer.data.cards));
  });

/** Makes a change to a viewer's copies, and sets the counts right if it has crossed another. */
export const changeCopies =
  (userId: string, change: () => Promise<void>): Thunk<Promise<void>> =>
  (dispatch, getState) =>
    whileChanging(userId, change, () => {
      // One who has left gets them at the next opening.
      if (getState().user.currentUserId === userId) dispatch(getUserCardsCount()).catch(() => {});
    });

/** The viewer has seen this album turn gold. */
export const setAnimated =
  (album: number): Thunk<void> =>
  (dispatch, getState) => {
    const { currentUserId } = getState().user;
    if (currentUserId) dispatch(actions.albumAnimated(album, currentUserId));
  };
