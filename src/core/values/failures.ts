/** The members of a value from outside, still unchecked. Empty if it is no object. */
export const membersOf = (value: unknown): Record<string, unknown> =>
  value && typeof value === 'object' ? (value as Record<string, unknown>) : {};

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** The error code of whatever was thrown, or an empty text. */
export const failureCode = (failure: unknown): string => textOf(membersOf(failure).type);

export const failureMessage = (failure: unknown): string => textOf(membersOf(failure).message);
