/* Guards against answers that come too late. */

/** One of several calls that may overlap. */
interface Turn {
  /** False once a newer call has begun, or `outdate` was called. */
  isLatest(): boolean;
  /**
   * Call `claim` just before you store the answer, and store the answer only if `claim` returns
   * true. false means that the answer of a newer call has been stored, or `outdate` was called.
   */
  claim(): boolean;
}

/**
 * For calls that ask for the same thing: `draw` gives each of them a `Turn`, which tells whether
 * its answer still counts.
 */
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
    /**
     * Call it when the stored data has changed: answers that are still on their way are then out of
     * date, and mustn't be stored.
     */
    outdate(): void {
      stored = ++drawn;
    },
  };
}

/** Like `createTurns`, but keeps the calls for each id apart, such as those for each group. */
export function createTurnsById() {
  const all = new Map<string, ReturnType<typeof createTurns>>();
  return (id: string) => {
    const turns = all.get(id) ?? createTurns();
    all.set(id, turns);
    return turns;
  };
}

/**
 * For an effect: passes the answer on, unless the returned function has been called meanwhile.
 * `asked` must not reject.
 */
export function whileWanted<Answer>(
  asked: Promise<Answer>,
  take: (answer: Answer) => void,
): () => void {
  let isWanted = true;
  void asked.then((answer) => isWanted && take(answer));
  return () => void (isWanted = false);
}
