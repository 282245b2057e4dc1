import { useRef, useState } from 'react';

import type { StepResult } from '../stepActions/StepAction';

const DIGITS = 6;

type Problem = 'wrong' | 'replaced';

function problemOf({ isRefused, hasNewCode }: StepResult): Problem | null {
  if (hasNewCode) return 'replaced';
  return isRefused ? 'wrong' : null;
}

/** A code that is being typed. The first complete one is sent at once; later ones need a press. */
export function useCode(loading: boolean, check: (code: string) => Promise<StepResult>) {
  const [code, setCode] = useState('');
  const [problem, setProblem] = useState<Problem | null>(null);
  const [round, setRound] = useState(0);
  const isFirst = useRef(true);

  async function run(entry: string) {
    setProblem(null);
    const result = await check(entry);
    setProblem(problemOf(result));
    if (!result.hasNewCode) return;
    setCode('');
    setRound((last) => last + 1);
    isFirst.current = true;
  }

  return {
    problem,
    /** Another number for each code that was sent, so that the boxes begin empty. */
    round,
    enter(entry: string) {
      // Empty boxes report themselves when they appear.
      if (!entry && !code) return;
      setCode(entry);
      setProblem(null);
      if (entry.length !== DIGITS || !isFirst.current) return;
      isFirst.current = false;
      void run(entry);
    },
    /** Takes a code that wasn't typed, and checks it. */
    take(entry: string) {
      setCode(entry);
      void run(entry);
    },
    submit() {
      if (loading) return;
      if (code.length === DIGITS) void run(code);
      else setProblem('wrong');
    },
  };
}
