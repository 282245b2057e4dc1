import type { JsonRecord } from '../wire/json';
import { DAY, HOUR, inSeconds } from './time';

interface CompetitionSeed {
  name: string;
  venue: string;
  city: string;
  songs: string;
  /** Entry ids from the first place to the last. */
  result?: number[];
  encore?: boolean;
  /** How many rounds of voting there are, by default two. */
  rounds?: number;
  /** false if nobody can vote for its songs in the app. */
  hearts?: boolean;
  /**
   * By entry id: the last digits of the song's phone number in each round. Without them, the number
   * ends with the song's place in the start order.
   */
  numbers?: Record<number, [string, string]>;
}

export interface SongTexts {
  about?: string;
  lyrics?: string;
}

export interface SeasonSeed {
  id: number;
  yearsAgo: number;
  startOrder: boolean;
  includeCountry: boolean;
  /** The competition that is on air when the backend starts. */
  onAir?: number;
  /**
   * The version in the names of its artists' pictures, such as 2 in "31_square-2". The same artist
   * ids come back each season, so each season needs a version of its own.
   */
  pictures: number;
  /** The texts about each artist, and the lyrics of their song, by the artist's id. */
  texts: Record<number, SongTexts>;
  /**
   * By the artist's id: the last year in which the app may show the artist's video. 1 stands for
   * next year. -1 stands for last year, so the app no longer shows the video.
   */
  videos?: Record<number, number>;
  competitions: CompetitionSeed[];
}

const WEEK = 7 * DAY;

/**
 * The outcome of each place, from the first place on: 1 is the final, 2 the qualification, 3 is
 * out. In the final itself, the outcome is the place, or -1 after the fifth.
 */
const outcomes: Record<string, number[]> = {
  Finalkval: [1, 1, 3, 3, 3, 3, 3, 3, 3, 3],
  Final: [1, 2, 3, 4, 5, -1, -1, -1, -1, -1, -1, -1],
};
const heat = [1, 1, 2, 2, 3, 3, 3];

const byPlace = (codes: number[]) =>
  Object.fromEntries(codes.map((code, index) => [index + 1, code]));

/**
 * The published file with a season's line-up. Short keys keep the file small. `readSeason.ts` in
 * the app shows what most of them mean.
 */
export function lineupFile(season: SeasonSeed, now: number): JsonRecord {
  const year = new Date(now).getFullYear() - season.yearsAgo;
  const firstDay = now - ((season.onAir ?? 1) - 1 + 52 * season.yearsAgo) * WEEK;
  return {
    seasonId: season.id,
    // The dates below depend on when the backend started. So each start gives the file a new
    // version, and phones load it again.
    version: inSeconds(now),
    year,
    season: {
      seasonId: season.id,
      programId: 1,
      short: 'kv',
      name: `Kvintora ${year}`,
      cover: `season${season.id}-1`,
      logo: `logo${season.id}-1`,
      settings: { startOrder: season.startOrder, includeCountry: season.includeCountry },
    },
    competitions: season.competitions.map((competition, index) =>
      competitionRow(competition, index + 1, firstDay + index * WEEK),
    ),
    contestants: season.competitions.flatMap((competition, index) =>
      songsOf(competition).map((song, place) =>
        contestantRow(season, song, 10 * (index + 1) + place + 1, year + season.yearsAgo),
      ),
    ),
    entries: season.competitions.flatMap((competition, index) => entryRows(competition, index + 1)),
    profiles: [
      {
        id: 900,
        n: 'Mimmi Storsund',
        t: 'Programledare',
        i: 'Leder Kvintora för tredje året och har ännu inte tappat ett manuskort.',
        vl: '',
        vi: '',
        ve: '',
        is: 1,
        ir: 1,
      },
    ],
  };
}

export function resultsFile(season: SeasonSeed, now: number): JsonRecord {
  const results = season.competitions.flatMap((competition, index) =>
    (competition.result ?? []).map((eid, place) => ({
      eid,
      cid: index + 1,
      dn: 0,
      fp: place + 1,
      nr: 2,
    })),
  );
  return { seasonId: season.id, version: inSeconds(now), results, teasers: [] };
}

export function songsOf({ songs }: CompetitionSeed) {
  const lines = songs.split('\n').map((line) => line.trim());
  return lines.filter(Boolean).map((line) => {
    const [artist = '', song = '', country = '', writers = ''] = line
      .split('|')
      .map((cell) => cell.trim());
    return { artist, song, country, writers };
  });
}

function competitionRow(competition: CompetitionSeed, id: number, start: number): JsonRecord {
  const places = outcomes[competition.name] ?? heat;
  const predicted = competition.name === 'Finalkval' ? 0 : 1;
  const at = (hours: number) => new Date(start + hours * HOUR).toISOString();
  return {
    id,
    na: competition.name,
    ve: competition.venue,
    ci: competition.city,
    st: at(0),
    fo: {
      ro: competition.rounds ?? 2,
      av: Number(competition.hearts ?? true),
      pv: 1,
      pr: predicted,
      pa: places.length,
      po: byPlace(places),
    },
    se: { p1: '099-111 22 ', p2: '099-333 44 ', r1d: at(1), r2d: at(1.5), dt: at(1) },
  };
}

const unindented = (text = '') =>
  text
    .trim()
    .split('\n')
    .map((line) => line.trim())
    .join('\n');

function contestantRow(
  { pictures, texts, videos }: SeasonSeed,
  song: ReturnType<typeof songsOf>[number],
  id: number,
  thisYear: number,
): JsonRecord {
  const { about, lyrics } = texts[id] ?? {};
  const videoYears = videos?.[id];
  return {
    id,
    so: song.song,
    ar: song.artist,
    co: song.writers,
    ly: unindented(lyrics),
    in: unindented(about),
    vi: videoYears ? `clip${id}` : '',
    ve: videoYears ? `${thisYear + videoYears}-12-31 23:59:59` : '',
    is: pictures,
    ir: pictures,
    il: pictures,
    ic: pictures,
    ...(song.country && { extra: { country: song.country } }),
  };
}

function entryRows(competition: CompetitionSeed, cid: number): JsonRecord[] {
  const places = songsOf(competition).map((_, index) => index + 1);
  const artists = competition.encore ? [...places, 1] : places;
  return artists.map((artist, index) => {
    const id = 100 * cid + index + 1;
    const numbers = competition.numbers?.[id];
    return {
      id,
      coid: 10 * cid + artist,
      cid,
      sn: index + 1,
      ...(numbers && { se: { pr1: numbers[0], pr2: numbers[1] } }),
    };
  });
}
