import * as v from '@/core/shapes';

/**
 * The published files of a season. Their short keys keep them small. `readSeason.ts` shows what
 * most of the keys mean.
 */

const extraText = v.maybe(v.text);
const textOrEmpty = v.fallback(v.text, '');
/** The version of a picture, which is part of the picture's name. */
const pictureVersion = v.maybe(v.numberOrText);

export type CompactSeason = v.Infer<typeof season>;
const season = v.object({
  seasonId: v.maybe(v.numeric),
  programId: v.fallback(v.numeric, 0),
  short: extraText,
  name: textOrEmpty,
  cover: extraText,
  logo: extraText,
  settings: v.maybe(
    v.object({ startOrder: v.optional(v.unknown()), includeCountry: v.optional(v.unknown()) }),
  ),
});

export type CompactCompetition = v.Infer<typeof competition>;
const competition = v.object({
  id: v.numeric,
  na: textOrEmpty,
  ve: textOrEmpty,
  ci: textOrEmpty,
  st: textOrEmpty,
  fo: v.object({
    ro: v.fallback(v.numberOrText, 1),
    av: v.maybe(v.numberOrText),
    pv: v.maybe(v.numeric),
    pr: v.maybe(v.numberOrText),
    pa: v.maybe(v.numberOrText),
    po: v.fallback(v.tableOf(v.numeric), {}),
  }),
  se: v.maybe(
    v.object({ p1: extraText, p2: extraText, r1d: extraText, r2d: extraText, dt: extraText }),
  ),
});

export type CompactContestant = v.Infer<typeof contestant>;
const contestant = v.object({
  id: v.numeric,
  // The song's title. If it is missing, the artist still belongs to the season.
  so: textOrEmpty,
  ar: v.text,
  co: extraText,
  ly: extraText,
  in: extraText,
  vi: extraText,
  ve: extraText,
  is: pictureVersion,
  ir: pictureVersion,
  il: pictureVersion,
  ic: pictureVersion,
  extra: v.maybe(v.object({ country: extraText })),
});

export type CompactEntry = v.Infer<typeof entry>;
const entry = v.object({
  id: v.numeric,
  coid: v.numeric,
  cid: v.numeric,
  sn: v.fallback(v.numeric, 0),
  se: v.maybe(v.object({ pr1: extraText, pr2: extraText })),
});

export type CompactProfile = v.Infer<typeof profile>;
const profile = v.object({
  id: v.numeric,
  n: v.text,
  t: textOrEmpty,
  i: textOrEmpty,
  vl: textOrEmpty,
  vi: textOrEmpty,
  ve: textOrEmpty,
  is: pictureVersion,
  ir: pictureVersion,
});

export type CompactLineup = v.Infer<typeof lineupFile>;
export const lineupFile = v.object({
  seasonId: v.numeric,
  version: v.numberOrText,
  year: v.maybe(v.numeric),
  season: v.maybe(season),
  competitions: v.listOf(competition),
  contestants: v.listOf(contestant),
  entries: v.listOf(entry),
  profiles: v.maybe(v.listOf(profile)),
});

const result = v.object({
  eid: v.numeric,
  cid: v.numeric,
  dn: v.fallback(v.numeric, 0),
  fp: v.fallback(v.numeric, 0),
  nr: v.fallback(v.numeric, 0),
});

const teaser = v.object({
  t: v.string(),
  l: textOrEmpty,
  txt: v.json(v.object({ body: v.string() })),
});

export type ResultsFile = v.Infer<typeof resultsFile>;
const resultsFile = v.object({
  seasonId: v.numeric,
  version: v.numberOrText,
  results: v.orMissing(v.union([v.listOf(result), v.literal(false)])),
  teasers: v.maybe(v.listOf(teaser)),
});

/** For a season without results the answer may be empty. */
export const resultsAnswer = v.orMissing(v.union([resultsFile, v.literal(false)]));

/**
 * The file with both the line-up and the results (`current`). If the results can't be read, the
 * line-up still counts, and the main loop then asks for the results alone.
 */
export const combinedFile = v.object({ lineup: lineupFile, current: v.maybe(resultsFile) });

type Versions = Record<string, number | string>;

/**
 * The version of a stored file, or `undefined` if the file is of another season. Older versions of
 * the app have stored a single number, or the versions of several seasons. These don't tell which
 * version the file has, so the result is `undefined` too.
 */
export function versionIn({ version }: { version: Versions }, season: number) {
  const versions = Object.entries(version && typeof version === 'object' ? version : {});
  return versions.length === 1 && versions[0][0] === String(season) ? versions[0][1] : undefined;
}
