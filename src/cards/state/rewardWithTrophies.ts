/*
 * Checks for trophies when a count of cards reaches fixed steps, sending one event for each step
 * that is reached.
 */
import type { Thunk } from '@/core/store/actions';
import { checkForAchievements } from '@/rewards/state/achievements';

/** Checks whether an event wins a trophy. `checkForAchievements` itself repeats what fails. */
export const rewardEvent =
  (event: string): Thunk<void> =>
  (dispatch) =>
    void dispatch(checkForAchievements({}, event)).catch(() => {});

const rewardReached =
  (steps: number[], eventOf: (step: number) => string) =>
  (count: number): Thunk<void> =>
  (dispatch) => {
    // There is no stop at the first match: a count of 120 sends `50_cards` and `100_cards`, so
    // steps passed earlier are checked again.
    for (const step of steps) if (count >= step) dispatch(rewardEvent(eventOf(step)));
  };

export const rewardCollected = rewardReached([50, 100, 500, 1000], (step) => `${step}_cards`);
export const rewardShared = rewardReached([5, 25], (step) => `shared_${step}_cards`);
export const rewardCopies = rewardReached([200], (step) => `${step}_samecard`);
