/*
 * Turns the short keys of a line-up file into the records of a `Season`. Contestants are read
 * first, because each entry is joined with its own by id; the picture names come straight from the
 * compact contestants. Nothing is checked here: a file without one of its lists makes `map` throw.
 */
import { integer } from '@/core/values/numbers';
import type {
  CompactCompetition,
  CompactContestant,
  CompactEntry,
  CompactLineup,
  CompactSeason,
} from './compactFiles';
import type {
  Competition,
  Contestant,
  Entry,
  ImageNames,
  Season,
  SeasonInfo,
} from './seasonRecords';

/**
 * An empty `cover` or `logo` stays, while an empty `short` becomes 'kv'. For `startOrder` only
 * `true` counts, so 1 gives 0; `includeCountry` takes `true` or 1, but not '1'.
 */
const readInfo = (season: CompactSeason, seasonId: number): SeasonInfo => ({
  seasonId: season.seasonId ?? seasonId,
  programId: season.programId,
  short: season.short || 'kv',
  name: season.name,
  cover: season.cover ?? 'assets/img/artists/9999_season_cover.jpg',
  logo: season.logo ?? false,
  settings: {
    ...season.settings,
    startOrder: season.settings?.startOrder === true ? 1 : 0,
    includeCountry: [true, 1].some((yes) => yes === season.settings?.includeCountry) ? 1 : 0,
  },
});

/**
 * `fo` must be there. `se` may be missing, and the phone numbers and deadlines are then undefined.
 */
const readCompetition = ({ fo, se, ...compact }: CompactCompetition): Competition => ({
  competition_id: compact.id,
  name: compact.na,
  location: compact.ve,
  city: compact.ci,
  start_time: compact.st,
  rounds: integer(fo.ro),
  appVoting: integer(fo.av) || 0,
  phoneVoting: fo.pv,
  predictionsAvailable: integer(fo.pr) || 0,
  participants: integer(fo.pa),
  positions: fo.po,
  phone_1: se?.p1,
  phone_2: se?.p2,
  round1Deadline: se?.r1d,
  round2Deadline: se?.r2d,
  tippaDeadline: se?.dt,
});

const readContestant = (compact: CompactContestant): Contestant => ({
  contestant_id: compact.id,
  song_title: compact.so,
  artist_name: compact.ar,
  composers_text: compact.co,
  lyrics_text: compact.ly,
  info_text: compact.in,
  video_id: compact.vi,
  video_end_date: compact.ve,
  ...(compact.extra?.country && { country: compact.extra.country }),
});

/**
 * Optional keys are left out rather than set to undefined. An entry whose `coid` is 99, with no
 * such contestant, has no `contestant` key.
 */
function readEntry({ se, ...compact }: CompactEntry, contestants: Contestant[]): Entry {
  const contestant = contestants.find((one) => one.contestant_id === compact.coid);
  return {
    entry_id: compact.id,
    contestant_id: compact.coid,
    competition_id: compact.cid,
    start_number: compact.sn,
    ...(se && 'pr1' in se && { phone_round1: se.pr1 }),
    ...(se && 'pr2' in se && { phone_round2: se.pr2 }),
    ...(contestant && { contestant }),
  };
}

/**
 * Only `il` and `ic` fall back to 1: contestant 11 without them gets `11_live-1` and `11_card-1`.
 */
const imagesOf = ({ id, is, ir, il = 1, ic = 1 }: CompactContestant): [number, ImageNames] => [
  id,
  {
    square: `${id}_square-${is}`,
    rect: `${id}_rect-${ir}`,
    live: `${id}_live-${il}`,
    card: `${id}_card-${ic}`,
  },
];

/** Turns a line-up file into readable records. */
export function readSeason(file: CompactLineup): Season {
  // Entries share these objects: 101 and 201 of the test season hold the same contestant 11.
  const contestants = file.contestants.map(readContestant);
  return {
    seasonInfo: file.season ? readInfo(file.season, file.seasonId) : {},
    competitions: file.competitions.map(readCompetition),
    contestants,
    entries: file.entries.map((entry) => readEntry(entry, contestants)),
    images: Object.fromEntries(file.contestants.map(imagesOf)),
  };
}
