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
import { readCopy } from './records';

/**
 * A trade is a card that a friend offers or returns. Each new one starts a call for the whole list.
 * The answer to an earlier call may lack the newest trades, so it mustn't replace a later answer.
 */
const turns = createTurns();

/**
 * Call it when the viewer has answered a trade: a list that is still on its way may contain that
 * trade, and is then ignored.
 */
export const outdateTrades = turns.outdate;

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
    const { data: trades } = await requestCardTrades(user);
    await dispatch(getCardInfo(trades.map(({ cardId }) => readCopy(cardId).id)));
    if (!turn.claim()) return;
    if (trades.length) {
      const body = textsOf('messages.messages')('hof_card_trade', DEFAULTS.messages.HOF_CARD_TRADE);
      dispatch(addNotice({ body, link: 'app://rezeduzi' }));
    }
    dispatch(cardTrades(trades));
  });

/** If the call fails, the next one finds the trades. */
export const lookForTrades =
  (force = false): Thunk<void> =>
  (dispatch) =>
    void dispatch(getCardTrades(force)).catch(() => {});
