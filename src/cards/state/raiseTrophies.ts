import type { Thunk } from '@/core/store/actions';
import { checkForAchievements } from '@/rewards/state/achievements';

/**
 * Tells the trophy service of an event. After a failure there is no other try, because the same
 * event comes again later.
 */
export const raiseTrophy =
  (event: string): Thunk<void> =>
  (dispatch) =>
    void dispatch(checkForAchievements({}, event)).catch(() => {});

const raiseReached =
  (steps: number[], eventOf: (step: number) => string) =>
  (count: number): Thunk<void> =>
  (dispatch) => {
    for (const step of steps) if (count >= step) dispatch(raiseTrophy(eventOf(step)));
  };

export const raiseCollected = raiseReached([50, 100, 500, 1000], (step) => `${step}_cards`);
export const raiseShared = raiseReached([5, 25], (step) => `shared_${step}_cards`);
export const raiseCopies = raiseReached([200], (step) => `${step}_samecard`);
