import { doOnce } from '@/backend/unfinished/doOnce';
import { forViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Action, Dispatch } from '@/core/store/actions';
import { sameJson } from '@/core/values/compare';
import { meaningOf } from '@/core/values/failures';
import { randomUuid } from '@/device/system/random';
import { getFriends } from '@/friends/state/getFriends';
import { onGetUserCards, removeTrade, sharedCard } from './cardActions';
import * as api from './cardsApi';
import { outdateTrades } from './getCardTrades';
import { changeCopies } from './getCollection';
import type { Gift, TradeAnswer, UserCardRow } from './records';

/** Resolves with `undefined` if the viewer has left. */
const moving = <Result>(move: (dispatch: Dispatch, user: UserRecord) => Promise<Result>) =>
  forViewer((dispatch, _, user) => dispatch(changeCopies(user.userId, () => move(dispatch, user))));

const recordsOf = ({ cards, sender }: TradeAnswer) => cards.map((tradeId) => ({ tradeId, sender }));

/** Resolves with false after a failure. The trades then go on waiting. */
export const acceptTrade = (answer: TradeAnswer) =>
  forViewer((dispatch) =>
    dispatch(
      moving(async (store, user) => {
        const { data } = await api.submitAcceptTrade(user, recordsOf(answer));
        outdateTrades();
        store(removeTrade(answer));
        store(onGetUserCards(user.userId, data));
        return true;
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
    outdateTrades();
    dispatch(removeTrade(answer));
    return true;
  });

/**
 * "earlier": an earlier press had worked, and only its answer was lost. This one has changed nothing.
 */
export type Parted = 'now' | 'earlier';

interface Parting<Wish> {
  kind: string;
  cardId: string;
  wish: Wish;
  submit: (user: UserRecord, key: string) => Promise<UserCardRow[]>;
  /** Gets the wish that was fulfilled, which may be the earlier one. */
  onDone?: (user: UserRecord, wish: Wish) => Action;
}

/**
 * Gives or throws away copies. Each wish has a key, by which the service can tell later whether it
 * was fulfilled. The viewer may press again after a failure because they mean the same gift, or
 * because they mean another one. Nobody can know, so if the first has arrived, nothing more is sent,
 * and the viewer must be told.
 */
const parting = <Wish>({ kind, cardId, wish, submit, onDone }: Parting<Wish>) =>
  moving(async (dispatch, user): Promise<Parted | undefined> => {
    let key = randomUuid();
    const readRows = async () => (await api.requestSelectedUserCards(user, [{ cardId }])).data;
    const change = doOnce<{ key: string; wish: Wish }, [Parted, Wish, UserCardRow[]]>(
      `${kind} ${cardId}`,
      {
        before: () => ({ key, wish }),
        async find(begun) {
          if (await api.requestIsMade(user, begun.key)) {
            return ['earlier', begun.wish, await readRows()];
          }
          // The first call may still be on its way. With the same key, only one of them counts.
          if (sameJson(begun.wish, wish)) key = begun.key;
          return undefined;
        },
        make: async () => ['now', wish, await submit(user, key)],
      },
    );
    const done = await dispatch(change).catch(async (failure: unknown) => {
      // Another device may have used the copies. If they still showed, each press would fail.
      const rows = meaningOf(failure) === 'no' && (await readRows().catch(() => undefined));
      if (rows) dispatch(onGetUserCards(user.userId, rows));
      throw failure;
    });
    if (!done) return undefined;
    const [parted, fulfilled, rows] = done;
    // Both at once, so that no screen is drawn in between.
    if (onDone) dispatch(onDone(user, fulfilled));
    dispatch(onGetUserCards(user.userId, rows));
    return parted;
  });

export function sendCardToFriend(given: Omit<Gift, 'userId'>) {
  const giftOf = ({ userId }: UserRecord, wish = given) => ({ userId, ...wish });
  const giving = parting({
    kind: 'gift',
    cardId: given.card,
    wish: given,
    submit: async (user, key) => (await api.sendCard(user, giftOf(user), key)).data,
    onDone: (user, wish) => sharedCard(giftOf(user, wish)),
  });
  return forViewer(async (dispatch, _, user) => {
    try {
      return await dispatch(giving);
    } catch (failure) {
      // The friendship may have ended. Then the next press isn't for this friend.
      void dispatch(getFriends(user, true));
      throw failure;
    }
  });
}

/** Exchanges a hundred copies without a serial number for one with a number. */
export const exchangeCard = (cardId: string) =>
  parting({
    kind: 'exchange',
    cardId,
    wish: null,
    submit: async (user, key) => [
      (await api.submitExchangeCard(cardId, user, key)).data.updatedCard,
    ],
  });

export const recycleCard = (cardId: string, amount: number) =>
  parting({
    kind: 'removal',
    cardId,
    wish: amount,
    submit: async (user, key) => [
      (await api.submitRecycleCard({ cardId, amount }, user, key)).data.updatedCard,
    ],
  });
