import { useState } from 'react';

import { useInterval } from './useInterval';

/**
 * A value that depends on the time. It is read every `period` milliseconds, and redraws only when
 * it has changed.
 */
export function useClockReading<Reading>(read: () => Reading, period: number): Reading {
  const [, redraw] = useState({});
  const reading = read();
  useInterval(() => !Object.is(read(), reading) && redraw({}), period);
  return reading;
}
