import { programs, seasons } from '../../seed';
import { english } from '../../texts/english/frame';
import { swedish } from '../../texts/swedish';
import { accountTerms, contestTerms } from '../../texts/terms';
import type { JsonRecord } from '../../wire/json';
import { countryNames } from '../i18n/countryNames';
import { HERE } from './here';
import { lineupFile, resultsFile, type SeasonSeed } from '../../contest/seasonFiles';

/** All files that the backend publishes, by the name that `/control/file` knows them under. */
export function seededFiles(): Record<string, JsonRecord> {
  const now = Date.now();
  const files: Record<string, JsonRecord> = {
    settings: { settings: { version: 1, year: 47, lockdown: 0, ...serviceBases() } },
    features: {
      version: 1,
      daveviru: 1,
      startorder: 1,
      predictions: 1,
      seasons: seasons.map((season) => season.id),
      programs,
      loginnotice: '{"h":"","m":"","l":""}',
      activeSurvey: '0',
    },
    terms: { kvinto: contestTerms },
    rankdata: { version: 1, ranks: rankScores(), rewards: rankRewards() },
    themes: { version: 1, bundle: { zip: 'v1.zip' }, themes: [] },
    metadata: { translation: { v: 1, ...trophyRules() } },
    'tavo/terms/latest': accountTerms,
    // The app has its Swedish texts built in; this file adds what differs from season to season.
    'i18n/se-SV': {
      translation: {
        v: 4,
        messages: {},
        ...swedish,
        countries: { names: countryNames('sv') },
        season_specific: { default: { entries_result_1: 'Final', entries_result_2: 'Kval' } },
      },
    },
    'i18n/en-GB': {
      translation: {
        v: 4,
        ...english,
        countries: { names: countryNames('en') },
        season_specific: { default: { entries_result_1: 'Final', entries_result_2: 'Playoff' } },
      },
    },
  };
  for (const season of seasons) {
    files[`${season.id}/lineup`] = lineupFile(season, now);
    files[`${season.id}/results`] = resultsFile(season, now);
  }
  return files;
}

/** Where the app finds each service. Some old names lead to the service that took over. */
function serviceBases() {
  const bases = {
    static: 'static',
    login: 'login',
    vote: 'vote',
    prediction: 'prediction',
    friends: 'friends',
    account: 'account',
    chat: 'graphql',
    groups: 'groups',
    rezeduzi: 'cards',
    rezeduziFiles: 'cardfiles',
    cascade: 'static',
    tavo: 'tavo',
    palvo: 'palvo',
    tavoPushDevices: 'tavo',
    tavoPush: 'tavo',
    avatarList: 'palvo/avatar/list',
    terms: 'static',
    images: 'images',
    locale: 'i18n',
    survey: 'survey',
    themes: 'themes',
    i18n: 'i18n',
    metadata: 'metadata',
    quiz: 'quiz',
  };
  return Object.fromEntries(Object.entries(bases).map(([key, base]) => [key, `${HERE}/${base}`]));
}

const RANKS = 20;

/** First and last score of each rank; every rank takes ten points more than the one before. */
function rankScores() {
  const first = (rank: number) => 5 * rank * (rank - 1) + 30 * (rank - 1);
  return Array.from({ length: RANKS + 1 }, (_, rank) =>
    rank === 0 ? [0, 0] : [first(rank), first(rank + 1) - 1],
  );
}

const rankRewards = () =>
  Array.from({ length: RANKS }, (_, index) => ({ r: index + 1, trophy: 101 + index, rewards: [] }));

/** Codes that hang in the arenas, and what a visit is worth. */
function trophyRules() {
  const arenaCodes = (season: SeasonSeed) =>
    season.competitions.map((_, index) => [`${index + 1}_QR`, `ARENA-${index + 1}`]);
  return {
    sticky_trophies: { sticky: {} },
    seasonal_trophies: Object.fromEntries(
      seasons.map((season) => [
        season.id,
        { ...Object.fromEntries(arenaCodes(season)), arena_checkin: 28 },
      ]),
    ),
    qr_unlocks: [{ code: 'KIOSK-1', trophy: 40, secret: 1 }],
  };
}
