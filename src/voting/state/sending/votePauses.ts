import { serverTime } from '@/core/contest/serverTime';
import { createTries } from '@/core/life/tries';
import type { RootState } from '@/core/store/RootState';

/**
 * The main loop sends waiting hearts every ten seconds. A service that can't take them needs ever
 * longer pauses.
 */
export const votePauses = createTries();

/** Whether a change of the contest is planned within a minute. It may end the vote. */
export function endsSoon({ app }: RootState): boolean {
  const left = (app.state.next?.ts ?? 0) - serverTime();
  return left > 0 && left < 60_000;
}
