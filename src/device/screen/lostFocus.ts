/** A phone's screen reader finds another place by itself. */
export const regainFocus = (_place: unknown) => {};
