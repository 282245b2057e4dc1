import { createTries } from '@/core/life/tries';

/**
 * The pauses before hearts are sent again after a failure. If hearts are urgent, `heartTurns.ts`
 * cuts a pause short.
 */
export const voteTries = createTries();
