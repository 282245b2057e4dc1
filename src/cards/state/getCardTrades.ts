import { forViewer } from '@/backend/user/forViewer';
import { setTimer } from '@/core/life/lifeActions';
import { addNotice } from '@/core/notices/notices';
import { DEFAULTS } from '@/core/settings/defaults';
import type { Thunk } from '@/core/store/actions';
import { textsOf } from '@/core/texts/texts';
import { createTurns } from '@/core/values/lateAnswers';
import { cardTrades } from './cardActions';
import { requestCardTrades } from './cardsApi';
import { getCardInfo } from './getCatalogue';
import { readCopy, type CardTrade, type TradeAnswer } from './records';

/**
 * A trade is a card that a friend offers or returns. Each new one starts a call for the whole list.
 * The answer to an earlier call may lack the newest trades, so it mustn't replace a later answer.
 */
const turns = createTurns();

/**
 * One set for each list that is on its way: the ids of the trades that the viewer has answered
 * since the app asked for this list.
 */
const answeredSince = new Set<Set<CardTrade['id']>>();

/**
 * Call it when the viewer has answered trades, even if the service hasn't heard the answer. Lists
 * that are still on their way may contain these trades, and are then stored without them.
 */
export function outdateTrades({ cards }: TradeAnswer): void {
  for (const answered of answeredSince) cards.forEach((id) => answered.add(id));
}

/**
 * Reads the cards that friends offer, at most once in three minutes unless `force` is set. It may
 * reject.
 */
export const getCardTrades = (force = false) =>
  forViewer(async (dispatch, getState, user) => {
    if (!force) {
      if (Date.now() < getState().life.timers.hof) return;
      dispatch(setTimer({ timer: 'hof' }));
    }
    const turn = turns.draw();
    const answered = new Set<CardTrade['id']>();
    answeredSince.add(answered);
    try {
      const { data } = await requestCardTrades(user);
      await dispatch(getCardInfo(data.map(({ cardId }) => readCopy(cardId).id)));
      if (!turn.claim()) return;
      const trades = data.filter(({ id }) => !answered.has(id));
      if (trades.length) {
        const t = textsOf('messages.messages');
        const body = t('hof_card_trade', DEFAULTS.messages.HOF_CARD_TRADE);
        dispatch(addNotice({ body, link: 'app://rezeduzi' }));
      }
      dispatch(cardTrades(trades));
    } finally {
      answeredSince.delete(answered);
    }
  });

/** If the call fails, the next one finds the trades. */
export const lookForTrades =
  (force = false): Thunk<void> =>
  (dispatch) =>
    void dispatch(getCardTrades(force)).catch(() => {});
