/* Guards against answers that come too late. */

/** One of several calls that may overlap. */
interface Turn {
  /** Whether no newer call has begun. */
  isLatest(): boolean;
  /** Whether its answer may be stored: false once the answer of a newer call has been stored. */
  claim(): boolean;
}

/** Numbers the calls that ask for the same thing. */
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
    /** Answers that are on their way are out of date: none of them may be stored. */
    outdate(): void {
      stored = ++drawn;
    },
  };
}

/** For calls that ask for one of many things: returns the turns of the thing with this id. */
export function createTurnsById() {
  const all = new Map<string, ReturnType<typeof createTurns>>();
  return (id: string) => {
    const turns = all.get(id) ?? createTurns();
    all.set(id, turns);
    return turns;
  };
}

/**
 * For an effect: passes the answer on, unless the returned function was called before. `asked` must
 * not reject.
 */
export function whileWanted<Answer>(
  asked: Promise<Answer>,
  take: (answer: Answer) => void,
): () => void {
  let isWanted = true;
  void asked.then((answer) => isWanted && take(answer));
  return () => void (isWanted = false);
}
