/* Guards against an answer that comes when nobody wants it any more. */

/** One of several calls that may overlap. */
interface Turn {
  /** No call has begun since this one. */
  isLatest(): boolean;
  /** Whether its answer may be stored: not after a later call's. From then on, earlier ones may not. */
  claim(): boolean;
}

/** Numbers calls that ask the same thing. */
export function createTurns() {
  let drawn = 0;
  let stored = 0;
  return {
    draw(): Turn {
      const own = ++drawn;
      return {
        isLatest: () => own === drawn,
        claim() {
          if (own < stored) return false;
          stored = own;
          return true;
        },
      };
    },
    /** What is on its way now tells of how things were: none of it counts. */
    outdate(): void {
      stored = ++drawn;
    },
  };
}

/** For an effect: hands an answer on, unless what it returns was called before. It must not reject. */
export function whileWanted<Answer>(
  asked: Promise<Answer>,
  take: (answer: Answer) => void,
): () => void {
  let isWanted = true;
  void asked.then((answer) => isWanted && take(answer));
  return () => void (isWanted = false);
}

/** Like `whileWanted`, and after a failure it asks again for as long as `goesOn` says so. */
export function keepAsking<Answer>(
  ask: () => Promise<Answer>,
  take: (answer: Answer) => void,
  { pause, goesOn }: { pause: number; goesOn: (failure: unknown) => boolean },
): () => void {
  let isWanted = true;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const attempt = () =>
    void ask().then(
      (answer) => isWanted && take(answer),
      (failure: unknown) => {
        if (isWanted && goesOn(failure)) timer = setTimeout(attempt, pause);
      },
    );
  attempt();
  return () => {
    isWanted = false;
    clearTimeout(timer);
  };
}
