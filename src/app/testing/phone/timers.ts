import { playedLife } from './life';
import { playedMessages } from './messages';
import { clock, hasEnded, hear, isAndroid } from './phone';

const FRAME = 16;

/** Behind other apps, an Android phone lets them run only while a message is being worked on. */
const standStill = () =>
  isAndroid()
    ? playedLife.state !== 'active' && !playedMessages.tasks.size
    : playedLife.isSuspended;

/**
 * Gives the app's code the phone's timers. They end with the code. On Android they stand still while
 * the app isn't in front, on an iPhone while it is suspended. All that is due by then runs when they go
 * on.
 */
export function playTimers(): void {
  const { setTimeout: start, setInterval: repeat } = clock;
  type Timer = ReturnType<typeof start>;
  const due = new Map<Timer, () => void>();

  /** Runs it now or, if the timers stand still, when they go on. */
  function run(timer: Timer, call: () => void) {
    if (hasEnded()) return;
    if (standStill()) due.set(timer, call);
    else call();
  }
  /** On the next frame, in which one of them may still end another. */
  const goOn = () =>
    start(() => {
      for (const [timer, call] of [...due]) if (due.delete(timer)) run(timer, call);
    });
  hear<boolean>('life', (isInFront) => void (isInFront && goOn()));
  hear('task', goOn);

  const watched =
    (begin: typeof start | typeof repeat) =>
    (call: (...words: unknown[]) => void, time?: number, ...words: unknown[]) => {
      const timer: Timer = begin(() => run(timer, () => call(...words)), time);
      if (hasEnded()) clock.clearTimeout(timer);
      return timer;
    };
  const end = (timer?: Timer) => {
    if (timer) due.delete(timer);
    clock.clearTimeout(timer);
  };
  const wait = watched(start);
  Object.assign(globalThis, {
    setTimeout: wait,
    setInterval: watched(repeat),
    clearTimeout: end,
    clearInterval: end,
    cancelAnimationFrame: end,
    requestAnimationFrame: (draw: (now: number) => void) => wait(() => draw(Date.now()), FRAME),
  });
}
