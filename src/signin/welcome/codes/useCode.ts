import { useRef, useState } from 'react';

import type { StepResult } from '../stepActions/StepAction';

const DIGITS = 6;

type Problem = 'wrong' | 'replaced';

function problemOf({ isRefused, hasNewCode }: StepResult): Problem | null {
  if (hasNewCode) return 'replaced';
  return isRefused ? 'wrong' : null;
}

/** A code that the viewer types. The first complete one is sent without a press. */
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
    /** Rises when the viewer is sent a new code, so that the boxes for it begin empty. */
    round,
    enter(entry: string) {
      // The boxes for the code call this when they appear, still empty. Ignore that.
      if (!entry && !code) return;
      setCode(entry);
      setProblem(null);
      if (entry.length !== DIGITS || !isFirst.current) return;
      isFirst.current = false;
      void run(entry);
    },
    /** Takes the code from the link in a mail, and checks it. */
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
