import { useState } from 'react';

import { useInterval } from './useInterval';

/** Something that is read off the clock. It is looked at now and then, and redraws only when it differs. */
export function useClockReading<Reading>(read: () => Reading, period: number): Reading {
  const [, redraw] = useState({});
  const reading = read();
  useInterval(() => !Object.is(read(), reading) && redraw({}), period);
  return reading;
}
