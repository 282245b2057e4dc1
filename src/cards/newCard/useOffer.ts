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

/** The pause between an answer and the next step. */
const PAUSE = 1000;

/** Sends the viewer's answer. If that fails, it rejects, or resolves with nothing or false. */
type Step = Thunk<Promise<boolean | undefined>>;

export interface Offer {
  trades: NewCard[];
  /** Accepting them has failed, so they are offered again. */
  hasFailed: boolean;
  answer: (step: Step) => void;
}

/**
 * The trades whose answers have failed. Kept outside of the view, which may have closed by then,
 * and may open again.
 */
const failed = new Set<NewCard['tradeId']>();

/** Tells a viewer who has gone on meanwhile whether their answer has arrived. */
function newsOf(hasArrived: boolean) {
  const t = textsOf('cards.new_card_modal');
  const body = hasArrived
    ? t('answer_arrived', 'Ditt svar till din vän har kommit fram.')
    : t('answer_lost', 'Ditt svar till din vän kom inte fram. Korten väntar på dig.');
  return addNotice({ body, link: 'app://rezeduzi' });
}

/**
 * The trades to ask the viewer about. They don't change until they are answered or one of them is
 * gone, so that nothing is accepted unseen. There are none during the pause after an answer. If the
 * service takes longer than the loader shows, the viewer can go on without it.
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
        // The loader stops fingers but not keys, so this may be a second press. The first one
        // reports the result.
        if (ids.some((id) => isUnderWay(getState(), tradeKey(id)))) return;
        const screen = screenNow();
        const begun = Date.now();
        setPhase('answering');
        // Note a failure before `underWay` ends: then the trades are offered again, and must say
        // that it has failed.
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
