import { useEffect } from 'react';

import { screenReader } from './screenReader';

/** Lets a screen reader say a text when it appears, and again when it changes. */
export function useSay(text: string | false): void {
  useEffect(() => {
    if (text) screenReader.say(text);
  }, [text]);
}
