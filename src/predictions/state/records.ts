import * as v from '@/core/shapes';

/** An entry id. An empty place has false or nothing. */
export type Pick = number | false | null | undefined;

/** The picks by place, starting at 1. */
export type Places = { [place: number]: Pick };

/** One record for each place, such as `{ "206": 1 }`: the entry, and 1 if it was right. */
export type StoredResult = Record<string, number | boolean>[];

/** A viewer's prediction of a competition. `result` and `orderscore` come when it is scored. */
export type Prediction = Places & { result?: StoredResult; orderscore?: number };

/** A predicted entry, and whether it was right. The screens use this form of `StoredResult`. */
export interface ResultMark {
  entry_id: string;
  correct: boolean;
  contestant_id: number;
}

export type MarkedPrediction = Places & { result: ResultMark[]; orderscore?: number };

export const isNumeral = (key: string): boolean => /^\d+$/.test(key);

const numbered = (all: object) => Object.entries(all).filter(([key]) => isNumeral(key));

export const hasEmptyPlace = (places: Places): boolean =>
  numbered(places).some(([, pick]) => !pick);

export const pick = v.nullish(v.union([v.numeric, v.literal(false)]));

/**
 * Until a prediction is scored, its result is missing or an empty list. Both become `undefined`.
 */
const result = v.pipe(
  v.maybe(v.array(v.record(v.string(), v.union([v.numeric, v.boolean()])))),
  v.transform((list) => (list?.length ? list : undefined)),
);

const prediction = v.pipe(
  v.object({
    result,
    orderscore: v.maybe(v.numeric),
  }),
  v.check((all) => numbered(all).every(([, value]) => v.is(pick, value))),
  v.transform((all) => all as Prediction),
);

const score = v.object({
  /** From 1, the best, to 13. */
  badge: v.maybe(v.numeric),
  position: v.maybe(v.numeric),
  total: v.maybe(v.numeric),
  ordertotal: v.maybe(v.numeric),
});
export type PredictionScore = v.Infer<typeof score>;

/** By competition id. false if there is no prediction. */
export type UserPredictions = { [cid: number]: Prediction | false; score?: PredictionScore };

const byCompetition = v.tableOf(
  v.pipe(
    v.nullable(v.union([v.literal(false), prediction])),
    v.transform((one) => one ?? false),
  ),
);

export const friendPredictions: v.Shape<UserPredictions> = v.pipe(
  v.tableOf(v.unknown()),
  v.transform((all): unknown => ({ score: all.score, comps: Object.fromEntries(numbered(all)) })),
  v.object({ score: v.maybe(score), comps: byCompetition }),
  v.transform((all) => ({ ...all.comps, score: all.score })),
);

/** The service may send null for somebody without predictions. */
export const userPredictions = v.pipe(
  v.nullable(friendPredictions),
  v.transform((all): UserPredictions => all ?? {}),
);

const scoreRow = v.object({
  userId: v.maybe(v.text),
  /** Empty for a viewer whose predictions are hidden from others. */
  username: v.maybe(v.string()),
  position: v.numeric,
  /** How many places the viewer has risen since the competition before. Negative after a fall. */
  diff: v.maybe(v.numeric),
  badge: v.maybe(v.numeric),
  total: v.numeric,
});
export type ScoreRow = v.Infer<typeof scoreRow>;

export const scoreboard = v.union([
  v.listOf(scoreRow),
  v.object({ location: v.maybe(v.string()), data: v.listOf(scoreRow) }),
]);
export type Scoreboard = v.Infer<typeof scoreboard>;

export type LocationType = 'county' | 'city';

const groupRow = v.object({
  userId: v.text,
  username: v.maybe(v.string()),
  badge: v.maybe(v.numeric),
  score: v.maybe(v.numeric),
  diff: v.maybe(v.numeric),
  result,
});
export type GroupPredictionRow = v.Infer<typeof groupRow>;

export const groupRankings = v.tableOf(v.listOf(groupRow));

/** Rankings by competition id, and that of the season under "leaderboard". */
export interface GroupPredictionTable {
  groupId: string;
  table: Record<string, GroupPredictionRow[]>;
}
