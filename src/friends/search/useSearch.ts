/*
 * Holds the text of a search field and decides when to search for it. `type` waits for a pause and
 * `sendNow` doesn't, but both first cancel what came before. The results are in the store and the
 * progress is in local state; `status` joins them into the one word that the view draws by.
 */
import { useEffect, useRef, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { createTurns } from '@/core/values/lateAnswers';
import { onSearch, resetSearch } from '../state/friendsSlice';
import { searchFriends } from '../state/searchFriends';

const SHORTEST = 2;
const PAUSE = 1000;

/** A typed text and the search for it, which starts when the typing pauses. */
export function useSearch() {
  const dispatch = useDispatch();
  const { searchResults, searching } = useAppSelector(({ friends }) => friends);
  const [text, setText] = useState('');
  // How far the search for `text` is. Until it is over, the store has the results for an earlier
  // text.
  const [step, setStep] = useState<'waiting' | 'sent' | 'failed'>('waiting');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [turns] = useState(createTurns);
  const isLongEnough = text.length >= SHORTEST;

  // The results in the store outlive the view, so each opening clears those of the last one.
  useEffect(() => void dispatch(resetSearch()), [dispatch]);

  function cancel() {
    clearTimeout(timer.current);
    turns.outdate();
  }

  async function send(wanted: string) {
    cancel();
    const turn = turns.draw();
    const answer = dispatch(searchFriends(wanted));
    setStep('sent');
    // If "ver" is typed while "ve" is on its way, the turn of "ve" is outdated, and its failure
    // doesn't touch the newer text.
    if (!(await answer) && turn.isLatest()) setStep('failed');
  }

  function type(typed: string) {
    cancel();
    setText(typed);
    setStep('waiting');
    if (typed.length < SHORTEST) return void dispatch(resetSearch());
    dispatch(onSearch());
    timer.current = setTimeout(() => void send(typed), PAUSE);
  }

  function status() {
    // A failed search looks like an untouched field, not like a search without hits.
    if (!isLongEnough || step === 'failed') return 'help';
    if (step === 'waiting' || searching) return 'busy';
    return searchResults.length ? 'found' : 'nobody';
  }

  return {
    text,
    results: searchResults,
    status: status(),
    type,
    // Pressed during the pause, this sends at once, and `send` clears the timer, so the same text
    // doesn't go out twice.
    sendNow: () => void (isLongEnough && send(text)),
    cancel,
  };
}
