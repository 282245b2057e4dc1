/** For tests: a fixture that is incomplete or malformed on purpose. */
export const unchecked = <Expected>(fixture: unknown) => fixture as Expected;
