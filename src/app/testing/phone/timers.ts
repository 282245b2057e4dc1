import { beneath, hasEnded } from './phone';

type Timer = ReturnType<typeof setTimeout>;
type Begin = (call: (...words: unknown[]) => void, time?: number, ...words: unknown[]) => Timer;
type End = (timer?: Timer) => void;

/**
 * Gives the app's code timers like a phone's: they end with the code, and rest while `standStill`
 * returns true. Returns a function that lets them go on: all that is due by then runs in one frame.
 */
export function playTimers(standStill: () => boolean): () => void {
  const due = new Map<Timer, () => void>();
  /** Read now, because some timers end after the test, when nothing can be loaded any more. */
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

  /** Replaces a global timer function, also when Jest's fake timers set it again. */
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
      // A call may cancel another one that is due, so check whether it is still there.
      for (const [timer, call] of [...due]) if (due.delete(timer)) run(timer, call);
    });
}
