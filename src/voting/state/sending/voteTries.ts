import { createTries } from '@/core/life/tries';

/**
 * The main loop sends waiting hearts every ten seconds. A service that can't take them needs ever
 * longer pauses.
 */
export const voteTries = createTries();
