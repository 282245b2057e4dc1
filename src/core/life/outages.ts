import { failureCode, meaningOf, membersOf } from '../values/failures';
import { refreshScreens } from './reconnections';
import { createTries } from './tries';

/** After a minute without a failure, the next one is another outage. */
const STEADY = 60_000;
const tries = createTries({ steady: STEADY });

/** Services in trouble may also refuse what they would give otherwise, but not for long. */
const MOST_FOR_REFUSALS = 6;
let refreshes = 0;
let refreshedAt = 0;

const isNowhere = (failure: unknown) =>
  membersOf(failure).status === 404 || failureCode(failure) === 'NOT_FOUND';

/**
 * Call it when a screen couldn't load something. The network may be fine, so nothing else would
 * bring the screen back: after a pause, the open screens load again. All failures share that pause.
 */
export function noteMissing(failure: unknown): void {
  if (tries.isResting() || isNowhere(failure)) return;
  if (Math.abs(Date.now() - refreshedAt) > STEADY) refreshes = 0;
  if (meaningOf(failure) === 'no' && refreshes >= MOST_FOR_REFUSALS) return;
  tries.again(() => {
    refreshes += 1;
    refreshedAt = Date.now();
    tries.succeeded();
    refreshScreens();
  });
}
