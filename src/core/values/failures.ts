/** The members of something from outside, each still to be read; what is no object has none. */
export const membersOf = (value: unknown): Record<string, unknown> =>
  value && typeof value === 'object' ? (value as Record<string, unknown>) : {};

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** The error code of whatever was thrown; empty when it has none. */
export const failureCode = (failure: unknown): string => textOf(membersOf(failure).type);

export const failureMessage = (failure: unknown): string => textOf(membersOf(failure).message);
