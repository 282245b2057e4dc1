import * as v from 'valibot';

/** An entry id; false or nothing for an empty place. */
export type Pick = number | false | null | undefined;

/** The picks by place, from 1. */
export type Places = { [place: number]: Pick };

/** One record for each place, as `{ "206": 1 }`: the entry, and 1 when it was right. */
export type StoredResult = Record<string, number | boolean>[];

/** One viewer's prediction of one competition. `result` and `orderscore` come with the scoring. */
export type Prediction = Places & { result?: StoredResult; orderscore?: number };

/** A scored place, as the screens read it. */
export interface ResultMark {
  entry_id: string;
  correct: boolean;
  contestant_id: number;
}

export type MarkedPrediction = Places & { result: ResultMark[]; orderscore?: number };

export const isNumeral = (key: string): boolean => /^\d+$/.test(key);

const number = v.union([v.number(), v.pipe(v.string(), v.decimal(), v.transform(Number))]);
const maybe = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.optional(
    v.pipe(
      v.nullable(schema),
      v.transform((value) => value ?? undefined),
    ),
  );

const pick = v.nullish(v.union([number, v.literal(false)]));

const prediction: v.GenericSchema<unknown, Prediction> = v.pipe(
  v.looseObject({
    result: maybe(v.array(v.record(v.string(), v.union([number, v.boolean()])))),
    orderscore: maybe(number),
  }),
  v.check((all) => Object.keys(all).every((key) => !isNumeral(key) || v.is(pick, all[key]))),
  v.transform((all) => all as Prediction),
);

const score = v.looseObject({
  /** 1, the best, to 13. */
  badge: maybe(number),
  position: maybe(number),
  total: maybe(number),
  ordertotal: maybe(number),
});
export type PredictionScore = v.InferOutput<typeof score>;

/** By competition id, false for none. */
export type UserPredictions = { [cid: number]: Prediction | false; score?: PredictionScore };

export const userPredictions: v.GenericSchema<unknown, UserPredictions> = v.objectWithRest(
  { score: maybe(score) },
  v.union([v.literal(false), prediction]),
);

/** By user id. */
export const friendsPredictions = v.nullish(v.record(v.string(), userPredictions));

const scoreRow = v.looseObject({
  userId: maybe(v.string()),
  /** Empty for a viewer who hides. */
  username: maybe(v.string()),
  position: number,
  /** Places won since the competition before. */
  diff: maybe(number),
  badge: maybe(number),
  total: number,
});
export type ScoreRow = v.InferOutput<typeof scoreRow>;

export const scoreboard = v.union([
  v.array(scoreRow),
  v.looseObject({ location: maybe(v.string()), data: v.array(scoreRow) }),
]);
export type Scoreboard = v.InferOutput<typeof scoreboard>;

export type LocationType = 'county' | 'city';

export type GroupPredictionRow = Prediction & { userId: string; [field: string]: unknown };

/** Rankings by competition id, and the season's under "leaderboard". */
export interface GroupPredictionTable {
  groupId: string;
  table: Record<string, GroupPredictionRow[]>;
}
