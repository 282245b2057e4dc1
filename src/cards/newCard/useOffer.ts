import { useState } from 'react';

import { useTimeout } from '@/ui/useTimeout';
import { useUnderLoader, type Step } from '../parts/useUnderLoader';
import type { NewCard } from './whatToShow';

/** Between an answer and the next step. */
const PAUSE = 1000;

export interface Offer {
  trades: NewCard[];
  /** Accepting them has failed, so they are offered again. */
  hasFailed: boolean;
  answer: (step: Step) => void;
}

/**
 * The trades to ask the viewer about. They don't change until they are answered or one of them is
 * gone, so that nothing is accepted unseen. There are none during the pause.
 */
export function useOffer(groups: NewCard[][]): { offer?: Offer; isPausing: boolean } {
  const underLoader = useUnderLoader();
  const [trades, setTrades] = useState<NewCard[]>();
  const [failed, setFailed] = useState<NewCard[]>();
  const [phase, setPhase] = useState<'asking' | 'answering' | 'pausing'>('asking');

  useTimeout(() => setPhase('asking'), phase === 'pausing' ? PAUSE : null);

  const waiting = new Set(groups.flat().map(({ tradeId }) => tradeId));
  const stands = trades?.every(({ tradeId }) => waiting.has(tradeId));
  const due = stands || phase !== 'asking' ? trades : groups.at(0);
  if (due !== trades) setTrades(due);

  function answer(step: Step) {
    setPhase('answering');
    underLoader(step, (wentWell) => {
      if (!wentWell) setFailed(due);
      setPhase('pausing');
    });
  }

  const isPausing = phase === 'pausing';
  if (!due || isPausing) return { isPausing };
  return { offer: { trades: due, hasFailed: failed === due, answer }, isPausing };
}
