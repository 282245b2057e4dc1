/** For `findBy…` and `waitFor`, whose own second is too short on a busy machine. */
export const PATIENCE = { timeout: 60_000 };

/** Moves the faked clock on, and lets the promises between its timers settle. */
export const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

/** Waits on the real clock; the test's own time limit ends a wait in vain. */
export async function until(isSo: () => boolean): Promise<void> {
  while (!isSo()) await new Promise((next) => setTimeout(next));
}

/** An answer that comes when the test releases it. */
export function heldBack<Answer = void>() {
  let release = (_answer: Answer) => {};
  const answer = new Promise<Answer>((resolve) => (release = resolve));
  return { answer, release };
}
