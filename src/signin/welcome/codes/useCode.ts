import { useRef, useState } from 'react';

import type { Turn } from '../roads/Road';

const DIGITS = 6;

/** A code that is being typed. The first complete one is sent at once; later ones need a press. */
export function useCode(loading: boolean, check: (code: string) => Promise<Turn>) {
  const [code, setCode] = useState('');
  const [isWrong, setWrong] = useState(false);
  const isFirst = useRef(true);

  async function run(entry: string) {
    setWrong(false);
    const { isRefused } = await check(entry);
    if (isRefused) setWrong(true);
  }

  return {
    isWrong,
    enter(entry: string) {
      setCode(entry);
      setWrong(false);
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
      else setWrong(true);
    },
  };
}
