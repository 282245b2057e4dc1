import { doOnce } from '@/backend/unfinished/doOnce';
import { forViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Action, Dispatch, Thunk } from '@/core/store/actions';
import { onGetUserCards, removeTrade, sharedCard } from './cardActions';
import * as api from './cardsApi';
import { changeCopies } from './getCollection';
import { GOLD_PRICE, type Gift, type TradeAnswer, type UserCardRow } from './records';

/** Resolves with true when the copies have moved, and with `undefined` if the viewer has left. */
const moving = (move: (dispatch: Dispatch, user: UserRecord) => Promise<void>) =>
  forViewer(async (dispatch, _, user) => {
    await dispatch(changeCopies(user.userId, () => move(dispatch, user)));
    return true;
  });

const recordsOf = ({ cards, sender }: TradeAnswer) => cards.map((tradeId) => ({ tradeId, sender }));

/** Resolves with false after a failure. The trades then go on waiting. */
export const acceptTrade = (answer: TradeAnswer) =>
  forViewer((dispatch) =>
    dispatch(
      moving(async (store, user) => {
        const { data } = await api.submitAcceptTrade(user, recordsOf(answer));
        store(removeTrade(answer));
        store(onGetUserCards(user.userId, data));
      }),
    ).catch(() => false),
  );

/**
 * Removes the trades from the device even if the call fails. The next check brings back what is
 * still there.
 */
export const denyTrade = (answer: TradeAnswer) =>
  forViewer(async (dispatch, _, user) => {
    await api.submitDenyTrade(user, recordsOf(answer)).catch(() => {});
    dispatch(removeTrade(answer));
    return true;
  });

interface Parting {
  /** Two calls with the same name are the same. */
  name: unknown[];
  cardId: string;
  /** How many copies the card loses. */
  loss: number;
  submit: (user: UserRecord) => Promise<UserCardRow[]>;
  onDone?: (user: UserRecord) => Action;
}

/**
 * Gives or throws away copies. The service does this at every call. So when the viewer presses again
 * after a failure, first ask whether the copies are gone already.
 */
const parting =
  ({ name, cardId, loss, submit, onDone }: Parting): Thunk<Promise<boolean | undefined>> =>
  (outer, getState) =>
    outer(
      moving(async (dispatch, user) => {
        const wish = JSON.stringify([name, loss]);
        const change = doOnce(`parting ${cardId}`, {
          before: () => ({
            wish,
            total: getState().rezeduzi3.collected?.[user.userId]?.[cardId]?.total ?? 0,
          }),
          async find(before) {
            const { data } = await api.requestSelectedUserCards(user, [{ cardId }]);
            const row = data.find(({ i }) => i === cardId) ?? { i: cardId };
            const total = (row.u ?? 0) + (row.sn?.length ?? 0);
            if (before.wish === wish && total === before.total - loss) return [row];
            // The next comparison starts from what there really is.
            dispatch(onGetUserCards(user.userId, [row]));
            return undefined;
          },
          make: () => submit(user),
        });
        const rows = (await dispatch(change)) ?? [];
        // Both at once, so that no screen is drawn in between.
        if (onDone) dispatch(onDone(user));
        dispatch(onGetUserCards(user.userId, rows));
      }),
    );

export function sendCardToFriend(given: Omit<Gift, 'userId'>) {
  const giftOf = ({ userId }: UserRecord) => ({ userId, ...given });
  return parting({
    name: ['gift', given.recipient, given.sn],
    cardId: given.card,
    loss: given.amount,
    submit: async (user) => (await api.sendCard(user, giftOf(user))).data,
    onDone: (user) => sharedCard(giftOf(user)),
  });
}

/** Exchanges a hundred copies without a serial number for one with a number. */
export const exchangeCard = (cardId: string) =>
  parting({
    name: ['exchange'],
    cardId,
    loss: GOLD_PRICE - 1,
    submit: async (user) => [(await api.submitExchangeCard(cardId, user)).data.updatedCard],
  });

export const recycleCard = (cardId: string, amount: number) =>
  parting({
    name: ['removal'],
    cardId,
    loss: amount,
    submit: async (user) => [
      (await api.submitRecycleCard({ cardId, amount }, user)).data.updatedCard,
    ],
  });
