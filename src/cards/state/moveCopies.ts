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

/** Makes a change of the viewer's copies. Resolves with `undefined` if the viewer has left. */
const moving = <Result>(
  move: (dispatch: Dispatch, user: UserRecord, getState: () => RootState) => Promise<Result>,
) =>
  forViewer((dispatch, getState, user) =>
    dispatch(changeCopies(user.userId, () => move(dispatch, user, getState))),
  );

const recordsOf = ({ cards, sender }: TradeAnswer) => cards.map((tradeId) => ({ tradeId, sender }));

/**
 * After a refusal, a trade may be over: accepted by a call whose answer was lost, or on another
 * device. Resolves with whether all these trades are over.
 */
const areOver = ({ cards }: TradeAnswer) =>
  forViewer(async (dispatch, getState) => {
    await dispatch(getCardTrades(true));
    const isOver = !getState().rezeduzi3.trades?.some(({ id }) => cards.includes(id));
    if (isOver) await dispatch(getUserCardsCount());
    return isOver;
  });

/** Resolves with false after a failure. The trades then go on waiting. */
export const acceptTrade = (answer: TradeAnswer) =>
  forViewer((dispatch) =>
    dispatch(
      moving(async (store, user) => {
        const rows = await api.submitAcceptTrade(user, recordsOf(answer));
        outdateTrades();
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
export type Spent = 'now' | 'earlier';

/**
 * What the viewer wants to give, exchange or throw away: so many copies without a serial number, or
 * the one with this number.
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
  /** Gets the wish that was fulfilled, which may be that of an earlier press. */
  onDone?: (user: UserRecord, wish: Own) => Action;
}

interface Done<Own> {
  spent: Spent;
  fulfilled: Own;
  /** Missing if the answer had none. */
  rows?: UserCardRow[];
}

/**
 * The answers that have counted. A press that comes while another one is on its way gets the same
 * answer, which mustn't count twice.
 */
const counted = new WeakSet<object>();

/**
 * Gives or throws away copies. After a failure, the viewer may press again because they mean the
 * same change, or because they mean another one. Nobody can know which. So if the first one was
 * made after all, nothing more is sent, and the viewer must be told.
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
      // Half of the loss is enough, because copies that have come meanwhile may hide a part of it.
      // Another device may have used some copies, but hardly half of those that a gold card costs.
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
      // If the service hasn't begun with the change, don't ask `find`: it could take another
      // device's change for this one.
      leftUndone,
    });
    const done = await dispatch(change).catch(async (failure: unknown) => {
      // Another device may have used the copies. If they still showed, each press would fail, so
      // read them again.
      const isUnmade = meaningOf(failure) === 'no' || leftUndone(failure);
      const rows = isUnmade && (await readRows().catch(() => undefined));
      if (rows) dispatch(onGetUserCards(user.userId, rows));
      throw failure;
    });
    if (!done) return undefined;
    if (counted.has(done)) return 'earlier';
    counted.add(done);
    const { spent, fulfilled, rows = await readRows().catch(() => undefined) } = done;
    // Don't wait between these two changes of the store, so that no screen is drawn in between.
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
      // The friendship may have ended. Load the friends again, so that the next press isn't for
      // this one.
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
