import { doOnce } from '@/backend/unfinished/doOnce';
import { forViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import { GOLD_PRICE } from '@/core/contest/rules';
import type { Action, Dispatch } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { leftUndone, meaningOf } from '@/core/values/failures';
import { getFriends } from '@/friends/state/getFriends';
import { onGetUserCards, removeTrade, sharedCard } from './cardActions';
import * as api from './cardsApi';
import { getCardTrades, outdateTrades } from './getCardTrades';
import { changeCopies, getUserCardsCount, rowsOf } from './getCollection';
import type { Gift, TradeAnswer, UserCardRow } from './records';
import { pileOf } from './selectors';

/**
 * For calls that change the viewer's copies (see `changeCopies`). Resolves with `undefined` if the
 * viewer has signed out meanwhile.
 */
const moving = <Result>(
  move: (dispatch: Dispatch, user: UserRecord, getState: () => RootState) => Promise<Result>,
) =>
  forViewer((dispatch, getState, user) =>
    dispatch(changeCopies(user.userId, () => move(dispatch, user, getState))),
  );

const recordsOf = ({ cards, sender }: TradeAnswer) => cards.map((tradeId) => ({ tradeId, sender }));

/**
 * Call it if the service refuses to accept trades. They may have been accepted already, by a call
 * whose answer was lost, or on another device. Resolves with true if none of them waits any more.
 */
const areOver = ({ cards }: TradeAnswer) =>
  forViewer(async (dispatch, getState) => {
    await dispatch(getCardTrades(true));
    const isOver = !getState().rezeduzi3.trades?.some(({ id }) => cards.includes(id));
    if (isOver) await dispatch(getUserCardsCount());
    return isOver;
  });

/** Resolves with false if the call fails and the trades may still be waiting. */
export const acceptTrade = (answer: TradeAnswer) =>
  forViewer((dispatch) =>
    dispatch(
      moving(async (store, user) => {
        const rows = await api.submitAcceptTrade(user, recordsOf(answer));
        outdateTrades(answer);
        store(removeTrade(answer));
        if (rows) store(onGetUserCards(user.userId, rows));
        else store(getUserCardsCount()).catch(() => {});
        return true;
      }),
    ).catch(async (failure: unknown) =>
      meaningOf(failure) === 'no' ? !!(await dispatch(areOver(answer)).catch(() => false)) : false,
    ),
  );

/**
 * Removes the trades from the device even if the call fails. The next `getCardTrades` then brings
 * them back.
 */
export const denyTrade = (answer: TradeAnswer) =>
  forViewer(async (dispatch, _, user) => {
    await api.submitDenyTrade(user, recordsOf(answer)).catch(() => {});
    outdateTrades(answer);
    dispatch(removeTrade(answer));
    return true;
  });

/** Which press has made the change. If an earlier one has, this one has changed nothing. */
export type Spent = 'now' | 'earlier';

/**
 * What the viewer wants to give, exchange or throw away: `amount` copies without a serial number,
 * or the one copy with the number `sn`.
 */
interface Wish {
  card: string;
  sn?: number | null;
  amount: number;
}

interface Spending<Own extends Wish> {
  kind: string;
  wish: Own;
  submit: (user: UserRecord) => Promise<UserCardRow[] | undefined>;
  /**
   * Makes the action to dispatch after a success. Its `wish` is what the service has done, perhaps
   * for an earlier press (see `Spent`).
   */
  onDone?: (user: UserRecord, wish: Own) => Action;
}

interface Done<Own> {
  spent: Spent;
  fulfilled: Own;
  /** The copies that are left. Missing if the service's answer doesn't list them. */
  rows?: UserCardRow[];
}

/**
 * The outcomes that the store already has. If the viewer presses twice before the answer comes,
 * both presses get the same outcome, but it must change the store only once.
 */
const counted = new WeakSet<object>();

/**
 * Gives, exchanges or throws away copies. If the answer to an earlier press was lost, this first
 * asks the service which copies are left. If the earlier change was made, this sends nothing, and
 * resolves with "earlier". Then tell the viewer, because they may have wanted another change.
 */
const spending = <Own extends Wish>({ kind, wish, submit, onDone }: Spending<Own>) =>
  moving(async (dispatch, user, getState): Promise<Spent | undefined> => {
    const { card } = wish;
    const readRows = async () =>
      rowsOf([card], (await api.requestSelectedUserCards(user, [{ cardId: card }])).data);
    const before = () => ({ pile: pileOf(getState(), card), wish });
    const find = async (begun: ReturnType<typeof before>, isNew: boolean) => {
      const rows = await readRows();
      const { u = 0, sn = [] } = rows.find(({ i }) => i === card)!;
      const loss = begun.pile - u;
      // New copies may have come meanwhile. So the change counts as made if at least half of
      // `amount` is gone. The viewer may have used those copies on another device instead, but
      // hardly anybody does so at the same time.
      const isMade = begun.wish.sn
        ? !sn.includes(begun.wish.sn)
        : loss > 0 && loss >= begun.wish.amount / 2;
      const spent: Spent = isNew ? 'now' : 'earlier';
      return isMade ? { spent, fulfilled: begun.wish, rows } : undefined;
    };
    const change = doOnce<ReturnType<typeof before>, Done<Own>>(`${kind} of ${card}`, {
      before,
      find,
      make: async () => ({ spent: 'now', fulfilled: wish, rows: await submit(user) }),
      // If the service was too busy to make the change, `find` isn't called, because it might
      // mistake a change from another device for this change.
      leftUndone,
    });
    const done = await dispatch(change).catch(async (failure: unknown) => {
      // Another device may have used the copies. If the app still showed them, each press would
      // fail.
      const isUnmade = meaningOf(failure) === 'no' || leftUndone(failure);
      const rows = isUnmade && (await readRows().catch(() => undefined));
      if (rows) dispatch(onGetUserCards(user.userId, rows));
      throw failure;
    });
    if (!done) return undefined;
    if (counted.has(done)) return 'earlier';
    counted.add(done);
    const { spent, fulfilled, rows = await readRows().catch(() => undefined) } = done;
    // Don't wait between these two changes of the store. Otherwise the viewer could see the number
    // of copies change twice.
    if (onDone) dispatch(onDone(user, fulfilled));
    if (rows) dispatch(onGetUserCards(user.userId, rowsOf([card], rows)));
    return spent;
  });

export function sendCardToFriend(given: Omit<Gift, 'userId'>) {
  const giftOf = ({ userId }: UserRecord, wish = given) => ({ userId, ...wish });
  const giving = spending({
    kind: 'gift',
    wish: given,
    submit: (user) => api.sendCard(user, giftOf(user)),
    onDone: (user, wish) => sharedCard(giftOf(user, wish)),
  });
  return forViewer(async (dispatch, _, user) => {
    try {
      return await dispatch(giving);
    } catch (failure) {
      // This person may no longer be a friend, and shouldn't be offered again.
      void dispatch(getFriends(user, true));
      throw failure;
    }
  });
}

/** Exchanges a hundred copies without a serial number for one with a number. */
export const exchangeCard = (card: string) =>
  spending({
    kind: 'exchange',
    wish: { card, amount: GOLD_PRICE },
    submit: (user) => api.submitExchangeCard(card, user),
  });

export const recycleCard = (card: string, amount: number) =>
  spending({
    kind: 'removal',
    wish: { card, amount },
    submit: (user) => api.submitRecycleCard({ cardId: card, amount }, user),
  });
