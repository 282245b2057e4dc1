import * as v from '../shapes';
import { integer } from '../values/numbers';

/**
 * What the contest does at one moment. If the state file leaves a field out, it is missing here
 * too.
 */
export interface ContestState {
  live?: boolean;
  /** Competitions open for predictions. */
  availPredictions?: number[];
  seasonId?: number;
  voting?: boolean;
  /** The entry on stage; missing, 0 or 1 if nobody is there. */
  onStage?: number;
  onStageTs?: number;
  /** Entries whose voting is closed. */
  votingClosed?: number[];
  competitionNr?: number;
  /** The latest competition whose prediction results are out; 0 for none. */
  predictionResults?: number;
  round?: number;
  /** null while the round runs, "a" when it is over, another letter before it begins. */
  roundMode?: string | null;
  /** For a planned state: when it begins, in milliseconds of server time. */
  ts?: number;
}

export interface StateSnapshot {
  current: ContestState;
  next: ContestState;
}

const ids = v.array(v.numeric);
/**
 * null and an empty text mean that there is no value. Anything else that doesn't fit must not count
 * as "no value", so it makes the whole `stateBlock` unreadable.
 */
const orNone = <Of extends v.Shape>(shape: Of) =>
  v.optional(
    v.pipe(
      v.unknown(),
      v.transform((value) => (value === '' ? undefined : value)),
      v.orMissing(shape),
    ),
  );
/** A switch. `readBlock` takes 1 for on, and any other value for off. */
const flag = v.optional(v.unknown());
const version = v.maybe(v.numberOrText);

/** A `ContestState` as the state file has it, with short keys. */
type StateBlock = v.Infer<typeof stateBlock>;
const stateBlock = v.object({
  l: flag,
  p: orNone(ids),
  v: flag,
  o: orNone(v.numeric),
  ots: v.maybe(v.numeric),
  s: orNone(v.numeric),
  vc: orNone(v.json(ids)),
  c: orNone(v.numberOrText),
  pr: v.maybe(v.numberOrText),
  r: orNone(v.numberOrText),
  ts: orNone(v.numeric),
});

/**
 * The state file: what is on stage now (`c`), the planned change (`n`), and the versions of the
 * other files.
 */
export type StateFile = v.Infer<typeof stateFile>;
export const stateFile = v.object({
  c: stateBlock,
  // If the planned change can't be read, the rest still counts. The next file has the change again.
  n: v.maybe(stateBlock),
  sv: version,
  pv: version,
  tv: v.maybe(v.numeric),
  fv: version,
  lv: version,
  rv: version,
});

const storedState = v.object({
  availPredictions: v.maybe(v.array(v.unknown())),
  votingClosed: v.maybe(v.array(v.unknown())),
});
export const storedSnapshot = v.object({ current: storedState, next: storedState });

function readBlock(block: StateBlock): ContestState {
  const state: ContestState = {};
  if ('l' in block) state.live = block.l === 1;
  if ('p' in block) state.availPredictions = block.p ?? [];
  if ('v' in block) state.voting = block.v === 1;
  if ('o' in block) state.onStage = block.o;
  if ('ots' in block) state.onStageTs = block.ots;
  if (block.s !== undefined) state.seasonId = integer(block.s);
  if ('vc' in block) state.votingClosed = block.vc ?? [];
  if (block.c !== undefined) state.competitionNr = integer(block.c);
  if ('pr' in block) state.predictionResults = integer(block.pr) || 0;
  if (block.r !== undefined) {
    const [round, mode] = String(block.r).split(':');
    state.round = integer(round);
    state.roundMode = mode || null;
  }
  return state;
}

/** The snapshot once its planned change has been made. */
export const afterPlan = ({ current, next }: StateSnapshot): StateSnapshot => ({
  current: { ...current, ...next },
  next: {},
});

/** If the file arrives after the time of the change that it plans, the change counts as made. */
export function readStateFile({ c, n }: StateFile, serverTime: number): StateSnapshot {
  const next = n ? readBlock(n) : {};
  if (n?.ts !== undefined) next.ts = n.ts;
  const planned = { current: readBlock(c), next };
  return next.ts && next.ts <= serverTime ? afterPlan(planned) : planned;
}

const before: ContestState = {
  live: false,
  availPredictions: [],
  seasonId: -1,
  voting: false,
  onStage: 0,
  onStageTs: 0,
  votingClosed: [],
  competitionNr: 0,
  predictionResults: 0,
  round: 0,
  roundMode: null,
};

export const initialSnapshot: StateSnapshot = { current: before, next: { ...before, ts: 0 } };

/** A snapshot that knows only the season. */
export const stateInSeason = (seasonId: unknown): StateSnapshot => ({
  ...initialSnapshot,
  current: { ...before, seasonId: integer(seasonId) || -1 },
});
