import { useState } from 'react';

import { forViewer } from '@/backend/user/forViewer';
import { screenNow } from '@/core/life/screenNow';
import { LONGEST_LOADER, underLoader } from '@/core/life/underLoader';
import { isUnderWay, underWay } from '@/core/life/underWay';
import { addNotice } from '@/core/notices/notices';
import type { Thunk } from '@/core/store/actions';
import { useDispatch } from '@/core/store/useDispatch';
import { textsOf } from '@/core/texts/texts';
import { useTimeout } from '@/ui/useTimeout';
import { tradeKey } from '../state/selectors';
import type { NewCard } from './whatToShow';

/** Milliseconds before the next trades are offered. */
const PAUSE = 1000;

/** Sends the viewer's answer. If that fails, it rejects, or resolves with nothing or false. */
type Step = Thunk<Promise<boolean | undefined>>;

export interface Offer {
  trades: NewCard[];
  /** The viewer's answer has failed, so the trades are offered again. */
  hasFailed: boolean;
  answer: (step: Step) => void;
}

/**
 * The trades for which the viewer's answer couldn't be sent. The list is outside of the hook,
 * because the overlay may have closed before the failure, and may open again.
 */
const failed = new Set<NewCard['tradeId']>();

/** For a viewer who left the screen, or whose loader closed, before the result was known. */
function newsOf(hasArrived: boolean) {
  const t = textsOf('cards.new_card_modal');
  const body = hasArrived
    ? t('answer_arrived', 'Ditt svar till din vän har kommit fram.')
    : t('answer_lost', 'Ditt svar till din vän kom inte fram. Korten väntar på dig.');
  return addNotice({ body, link: 'app://rezeduzi' });
}

/**
 * The trades to ask the viewer about now. They stay the same until the viewer has answered, or one
 * of them is gone. If new trades joined them, the viewer might accept a card unseen.
 */
export function useOffer(groups: NewCard[][]): { offer?: Offer; isPausing: boolean } {
  const dispatch = useDispatch();
  const [trades, setTrades] = useState<NewCard[]>();
  const [phase, setPhase] = useState<'asking' | 'answering' | 'pausing'>('asking');

  useTimeout(() => setPhase('asking'), phase === 'pausing' ? PAUSE : null);
  useTimeout(() => setPhase('pausing'), phase === 'answering' ? LONGEST_LOADER : null);

  const waiting = new Set(groups.flat().map(({ tradeId }) => tradeId));
  const stands = trades?.every(({ tradeId }) => waiting.has(tradeId));
  const due = stands || phase !== 'asking' ? trades : groups.at(0);
  if (due !== trades) setTrades(due);

  const answer = (step: Step) =>
    void dispatch(
      forViewer(async (store, getState) => {
        const ids = (due ?? []).map(({ tradeId }) => tradeId);
        // The loader covers the buttons for fingers, but not for a keyboard. So this may be a
        // second press. It does nothing: the first one reports the result.
        if (ids.some((id) => isUnderWay(getState(), tradeKey(id)))) return;
        const screen = screenNow();
        const begun = Date.now();
        setPhase('answering');
        // Note a failure before `underWay` ends. The trades are offered again as soon as it has
        // ended, and the view must then say that the answer has failed.
        const noted: Step = async (inner) => {
          const isDone = !!(await inner(step).catch(() => false));
          if (!isDone) ids.forEach((id) => failed.add(id));
          return isDone;
        };
        const sending = underWay(ids.map(tradeKey), noted);
        const wentWell = await store(underLoader(sending, screen));
        const isLate = !screen.isOpen() || Math.abs(Date.now() - begun) >= LONGEST_LOADER;
        if (isLate) store(newsOf(!!wentWell));
        else setPhase('pausing');
      }),
    );

  const isPausing = phase === 'pausing';
  if (!due || isPausing) return { isPausing };
  const hasFailed = due.some(({ tradeId }) => failed.has(tradeId));
  return { offer: { trades: due, hasFailed, answer }, isPausing };
}
