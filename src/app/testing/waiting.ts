import { clock } from './phone/phone';

/** For `findBy…` and `waitFor`. Their default of one second is too short on a busy machine. */
export const PATIENCE = { timeout: 60_000 };

/** Moves the fake clock on, and lets promises resolve in between. */
export const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

/** Waits in real time until the condition is true, or the test's time limit ends the wait. */
export async function until(isSo: () => boolean): Promise<void> {
  while (!isSo()) await new Promise((next) => clock.setTimeout(next, 0));
}

/** An answer that comes when the test releases it. */
export function heldBack<Answer = void>() {
  let release = (_answer: Answer) => {};
  const answer = new Promise<Answer>((resolve) => (release = resolve));
  return { answer, release };
}
