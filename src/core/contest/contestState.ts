import { integer } from '../values/numbers';

/** What the contest does at one moment. A member that the file leaves out is missing here too. */
export interface ContestState {
  live?: boolean;
  /** Competitions open for predictions. */
  availPredictions?: number[];
  seasonId?: number;
  voting?: boolean;
  /** The entry on stage. */
  onStage?: number;
  onStageTs?: number;
  /** Entries whose voting is closed. */
  votingClosed?: number[];
  competitionNr?: number;
  /** The competition whose prediction results are out; 0 for none. */
  predictionResults?: number;
  round?: number;
  /** null while the round runs, "a" when it is over, another letter before it begins. */
  roundMode?: string | null;
  /** Server time, in milliseconds, at which a next state becomes the current one. */
  ts?: number;
}

export interface StateSnapshot {
  current: ContestState;
  next: ContestState;
}

/** A `ContestState` as the file writes it. */
interface StateBlock {
  l?: number;
  p?: number[];
  v?: number;
  o?: number;
  ots?: number;
  s?: number | string;
  vc?: number[] | string;
  c?: number | string;
  pr?: number | string;
  r?: number | string;
  ts?: number;
}

/** The state file: two blocks with short keys, and the versions of the other files. */
export interface StateFile {
  c: StateBlock;
  n?: StateBlock;
  sv?: number | string;
  pv?: number | string;
  tv?: number;
  fv?: number;
  lv?: number | string;
  rv?: number | string;
  ld?: number;
}

const fields: Record<string, (block: StateBlock) => ContestState> = {
  l: ({ l }) => ({ live: l === 1 }),
  p: ({ p }) => ({ availPredictions: p }),
  v: ({ v }) => ({ voting: v === 1 }),
  o: ({ o }) => ({ onStage: o }),
  ots: ({ ots }) => ({ onStageTs: ots }),
  s: ({ s }) => ({ seasonId: integer(s) }),
  vc: ({ vc }) => ({ votingClosed: typeof vc === 'string' ? JSON.parse(vc) : vc }),
  c: ({ c }) => ({ competitionNr: integer(c) }),
  pr: ({ pr }) => ({ predictionResults: integer(pr) || 0 }),
  r: ({ r }) => {
    const [round, mode] = String(r).split(':');
    return { round: integer(round), roundMode: mode || null };
  },
};

function readBlock(block: StateBlock): ContestState {
  const state: ContestState = {};
  for (const [key, read] of Object.entries(fields)) {
    if (key in block) Object.assign(state, read(block));
  }
  return state;
}

/** The snapshot that a state file describes. Throws when the file can't be read. */
export function readStateFile({ c, n }: StateFile): StateSnapshot {
  const next = n ? readBlock(n) : {};
  if (n && 'ts' in n) next.ts = n.ts;
  return { current: readBlock(c), next };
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
