/**
 * Leaves the waits at start-up switched on.
 */
export const startOptions = { waits: true };
