import { useEffect, useEffectEvent, useRef } from 'react';

import type { PromptRecord } from '@/core/life/lifeActions';

/**
 * Closes a timed prompt, unless it shows the terms. Its time starts when it is first seen, and runs
 * on even if something covers it.
 */
export function usePromptTimer(
  prompt: PromptRecord | null,
  isSeen: boolean,
  onTimeUp: (prompt: PromptRecord) => void,
): void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const begun = useRef<PromptRecord>(null);
  const end = useEffectEvent(onTimeUp);

  useEffect(() => () => clearTimeout(timer.current), [prompt]);

  useEffect(() => {
    if (!prompt || !isSeen || begun.current === prompt) return;
    begun.current = prompt;
    const isTerms = prompt.type.startsWith('terms');
    if (prompt.timed && !isTerms)
      timer.current = setTimeout(() => end(prompt), prompt.timed * 1000);
  }, [prompt, isSeen]);
}
