import { forViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Dispatch } from '@/core/store/actions';
import { onGetUserCards, removeTrade, sharedCard } from './cardActions';
import * as api from './cardsApi';
import { changeCopies } from './getCollection';
import type { Gift, TradeAnswer } from './records';

/** Resolves with true when the copies have moved, and with nothing when their viewer has left. */
const moving = (move: (dispatch: Dispatch, user: UserRecord) => Promise<void>) =>
  forViewer(async (dispatch, _, user) => {
    await dispatch(changeCopies(user.userId, () => move(dispatch, user)));
    return true;
  });

const recordsOf = ({ cards, sender }: TradeAnswer) => cards.map((tradeId) => ({ tradeId, sender }));

/** Resolves with false after a failure, which leaves the trades waiting. */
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

/** The trades leave the device whatever comes of the call: the next check knows better. */
export const denyTrade = (answer: TradeAnswer) =>
  forViewer(async (dispatch, _, user) => {
    await api.submitDenyTrade(user, recordsOf(answer)).catch(() => {});
    dispatch(removeTrade(answer));
    return true;
  });

export const sendCardToFriend = (given: Omit<Gift, 'userId'>) =>
  moving(async (dispatch, user) => {
    const gift = { userId: user.userId, ...given };
    const { data } = await api.sendCard(user, gift);
    // In one turn, so that no screen is drawn from the entry as it is between the two.
    dispatch(sharedCard(gift));
    dispatch(onGetUserCards(user.userId, data));
  });

/** Turns a hundred copies without a number into one with a number. */
export const exchangeCard = (cardId: string) =>
  moving(async (dispatch, user) => {
    const { data } = await api.submitExchangeCard(cardId, user);
    dispatch(onGetUserCards(user.userId, [data.updatedCard]));
  });

export const recycleCard = (cardId: string, amount: number) =>
  moving(async (dispatch, user) => {
    const { data } = await api.submitRecycleCard({ cardId, amount }, user);
    dispatch(onGetUserCards(user.userId, [data.updatedCard]));
  });
