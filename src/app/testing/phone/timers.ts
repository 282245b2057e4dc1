import { beneath, hasEnded } from './phone';

type Timer = ReturnType<typeof setTimeout>;
type Begin = (call: (...words: unknown[]) => void, time?: number, ...words: unknown[]) => Timer;
type End = (timer?: Timer) => void;

/**
 * Makes the timers of the app's code behave as on a phone: none fires after the code has ended, or
 * while `standStill` returns true. Call the returned function when `standStill` returns false
 * again: all timers that are overdue then fire at once.
 */
export function playTimers(standStill: () => boolean): () => void {
  const due = new Map<Timer, () => void>();
  /**
   * Take `hasEnded` from its module now. Some tests load a module only when it is first used, and a
   * timer may fire after the test, when nothing can be loaded any more.
   */
  const isOver = hasEnded;

  function run(timer: Timer, call: () => void) {
    if (isOver()) return;
    if (standStill()) due.set(timer, call);
    else call();
  }
  const watched =
    (begin: Begin): Begin =>
    (call, time, ...words) => {
      const timer: Timer = begin((...news) => run(timer, () => call(...words, ...news)), time);
      return timer;
    };
  const ending =
    (end: End): End =>
    (timer) => {
      if (timer) due.delete(timer);
      end(timer);
    };

  /** Wraps a global timer function, and wraps it again when Jest's fake timers replace it. */
  function replace<Kind extends object>(name: string, play: (real: Kind) => Kind) {
    const on = (clock: Kind): Kind => {
      const real = Object(clock).beneath ?? clock;
      return Object.assign(play(real), clock, { beneath: real });
    };
    let played = on(Reflect.get(globalThis, name));
    const set = (clock: Kind) => void (played = on(clock));
    Object.defineProperty(globalThis, name, { get: () => played, set, configurable: true });
  }
  for (const name of ['setTimeout', 'setInterval', 'requestAnimationFrame']) replace(name, watched);
  for (const name of ['clearTimeout', 'clearInterval', 'cancelAnimationFrame'])
    replace(name, ending);

  return () =>
    void beneath('setTimeout')(() => {
      // The function of one timer may cancel another one of these timers. That one is then no
      // longer in `due`, and mustn't run.
      for (const [timer, call] of [...due]) if (due.delete(timer)) run(timer, call);
    });
}
