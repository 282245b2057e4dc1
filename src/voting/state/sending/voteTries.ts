import { createTries } from '@/core/life/tries';

/**
 * The main loop sends waiting hearts every ten seconds. While the service can't take them, these
 * tries make the pauses longer and longer.
 */
export const voteTries = createTries();
