import { playedLife } from './life';
import { clock, hasEnded, hear, isAndroid } from './phone';

const FRAME = 16;

/**
 * Gives the app's code the phone's timers. They end with the code. On Android they stand still while
 * the app isn't in front, and all that is due by then runs when it returns.
 */
export function playTimers(): void {
  const { setTimeout: start, setInterval: repeat } = clock;
  const due = new Set<() => void>();

  /** Runs it now or, if the timers stand still, when they go on. */
  function run(call: () => void) {
    if (hasEnded()) return;
    if (isAndroid() && playedLife.state !== 'active') due.add(call);
    else call();
  }
  hear<boolean>('life', (isInFront) => {
    if (!isInFront) return;
    const calls = [...due];
    due.clear();
    // On the next frame.
    start(() => calls.forEach((call) => run(call)));
  });

  const watched =
    (begin: typeof setTimeout | typeof setInterval) =>
    (call: (...words: unknown[]) => void, time?: number, ...words: unknown[]) => {
      const once = () => call(...words);
      const timer = begin(() => run(once), time);
      if (hasEnded()) clearTimeout(timer);
      return timer;
    };
  const wait = watched(start);
  Object.assign(globalThis, {
    setTimeout: wait,
    setInterval: watched(repeat),
    requestAnimationFrame: (draw: (now: number) => void) => wait(() => draw(Date.now()), FRAME),
  });
}
