/*
 * Brings a stored state from the shape of an older version to today's, one version at a time. A
 * migration is a function from a record to a new record, mostly built from `set`, `replace` and
 * `steps`, and its place in the list is the version it leads to. `migrate` picks those after the
 * record's own version and runs them in order, each on the result of the one before. The input
 * isn't written to, but the result shares the slices that no step touched.
 */
import { initialLocale } from '@/core/texts/localeSlice';
import { membersOf } from '@/core/values/failures';

/** A stored state by slices, in the shape of any version. */
export type StoredRecord = Record<string, unknown>;
type Migration = (record: StoredRecord) => StoredRecord;

/**
 * Runs the migrations from left to right, so where two write the same field the later one wins.
 * Without any, as for version 14, `reduce` hands back the record itself.
 */
const steps =
  (...migrations: Migration[]): Migration =>
  (record) =>
    migrations.reduce((result, migration) => migration(result), record);

/**
 * Merges one level deep: members that `fields` doesn't name stay, but a named one is exchanged
 * whole. With `external: { v: -1 }`, anything else inside `external` is gone. A slice that the
 * record doesn't have yet is created.
 */
const set =
  (slice: string, fields: object): Migration =>
  (record) => ({ ...record, [slice]: { ...membersOf(record[slice]), ...fields } });

/**
 * Unlike `set`, this drops whatever the slice held before. It passes on `value` itself, not a
 * copy, so migrated records share the constants below and mustn't be changed in place.
 */
const replace =
  (slice: string, value: object): Migration =>
  (record) => ({ ...record, [slice]: value });

const app = (fields: object) => set('app', fields);
const lineup = (fields: object) => set('lineup', fields);

const emptyCompetitions = (count: number) =>
  Object.fromEntries(Array.from({ length: count }, (_, index) => [`comp${index + 1}`, {}]));
const boards = { scores: {}, scoreboard: [], locationScoreboard: {}, history: {} };
/**
 * A step that uses one of these three constants discards the stored predictions, since the whole
 * slice is replaced.
 */
const predictions6 = replace('predictions', emptyCompetitions(6));
const predictions6Boards = replace('predictions', { ...emptyCompetitions(6), ...boards });
const predictions7Boards = replace('predictions', { ...emptyCompetitions(7), ...boards });

const noVotes = { users: {}, voteQueue: {}, votePipe: {}, sending: false, entriesFetched: [] };
/**
 * Both constants replace the slice, so votes still in `voteQueue` are dropped too. The step to
 * version 6 uses `set` instead, and keeps them.
 */
const votes = replace('votes', noVotes);
const votesHero = replace('votes', { ...noVotes, usersHero: {} });

const results = replace('results', { results: [], teasers: [], version: -1 });
/**
 * As this is a `set`, `external` outlives the reset of the achievements.
 */
const trophies = set('trophies', { achievements: [], users: {} });
const trophyRules = set('trophies', { external: { v: -1 } });
/**
 * Clears a sign-in under way. `currentUserId` and `users` aren't named here, so whoever is signed
 * in stays so.
 */
const signInRecord = steps(set('user', { lastUserId: null }), set('tmpUser', { user: {} }));

/**
 * These values come from today's initial state, so a change of `initialLocale` also changes what
 * the steps to 47, 48 and 50 to 52 write. Loaded `resources` stay.
 */
const swedishOnly = set('locale', { lng: initialLocale.lng, langs: initialLocale.langs });

const GROUP_ICONS = [
  2, 4, 14, 23, 27, 30, 40, 43, 77, 79, 93, 95, 98, 102, 121, 138, 160, 164, 165, 173, 177, 183,
  185, 188, 191, 204, 205, 212, 213, 258,
];

const rankAndThemes = (appVersion: number) =>
  app({ appVersion, pulseDataVersion: -1, themesVersion: -1 });

const newSeason = (appVersion: number) => steps(rankAndThemes(appVersion), predictions7Boards);

const newProgrammes = (appVersion: number) =>
  steps(signInRecord, app({ programs: [], appVersion, featuresVersion: -1 }));

/**
 * Keeps the slices `rezeduzi` and `user`, and parts of `app` and `trophies`. Everything else starts
 * anew.
 */
function rebuild(record: StoredRecord): StoredRecord {
  // A slice that the record lacks mustn't appear with the value `undefined`, so look with `in`
  // first.
  const kept = ['rezeduzi', 'user'].filter((slice) => slice in record);
  // The steps begin with just the kept slices. `app` and `trophies` are therefore read from
  // `record`, the untouched input, because the intermediate result no longer has them.
  return steps(
    replace('lineup', { competitions: [], contestants: [], entries: [], profiles: [], version: 0 }),
    predictions6,
    replace('app', {
      ...membersOf(record.app),
      appVersion: 23,
      termsVersion: 2,
      termsContent: [],
      settings: null,
    }),
    replace('trophies', { ...membersOf(record.trophies), achievements: [], users: {} }),
    votes,
    results,
  )(Object.fromEntries(kept.map((slice) => [slice, record[slice]])));
}

/**
 * Each one changes a record to the version in its comment. It writes the slices as they were in
 * that version, not as they are today. `appVersion` is another number, and may stay the same.
 */
const migrations: Migration[] = [
  /* 0 */ steps(app({ appVersion: 20 }), lineup({ profiles: [] }), predictions6, votes),
  /* 1 */ steps(trophies, votes, results),
  /* 2 */ steps(
    app({ appVersion: 22, termsVersion: 2, termsContent: [] }),
    trophies,
    votes,
    results,
    replace('user', { currentUserId: null, users: {} }),
  ),
  /* 3 */ rebuild,
  /* 4 */ steps(
    app({ appVersion: 23, termsKvintoVersion: 1, termsKvintoContent: [] }),
    replace('group', {
      createGroup: { name: null, open: true, members: [], icon: null },
      activeGroup: null,
      groups: null,
      unreadMessages: {},
      onlineUsers: [],
      settings: { maxMembers: 9, maxGroups: 5, icons: GROUP_ICONS },
    }),
  ),
  /* 5 */ steps(app({ appVersion: 24 }), lineup({ artistsorder: 0 }), predictions6, results),
  /* 6 */ steps(lineup({ artistsorder: 0 }), set('votes', { usersHero: {} })),
  /* 7 */ steps(
    lineup({ artistsorder: 1 }),
    votesHero,
    predictions6,
    results,
    replace('rezeduzi3', {
      userCardsLoaded: false,
      cardInfoLoaded: false,
      albums: null,
      albumsVersion: 0,
      themes: null,
      themesVersion: 0,
      collected: {},
      cardInfo: {},
      cardTimer: {},
      trades: null,
      sharedCard: {},
    }),
  ),
  /* 8 */ app({ geoRestricted: false }),
  /* 9 */ app({ appVersion: 25 }),
  /* 10 */ app({ appVersion: 26 }),
  /* 11 */ steps(set('rezeduzi3', { collected: {} }), app({ appVersion: 27 })),
  /* 12 */ steps(lineup({ videostream: 0, version: 0 }), app({ pushTopics: 1, appVersion: 28 })),
  /* 13 */ steps(replace('lrChat', { activeLR: null }), lineup({ loginnotice: null })),
  /* 14 */ steps(),
  /* 15 */ app({ appVersion: 28 }),
  /* 16 */ app({ appVersion: 28 }),
  /* 17 */ app({ appVersion: 29 }),
  /* 18 */ app({ pushToken: null }),
  /* 19 */ app({ pushToken: null }),
  /* 20 */ app({ appVersion: 30 }),
  /* 21 */ app({ appVersion: 31 }),
  /* 22 */ app({ appVersion: 32 }),
  /* 23 */ app({ settingsVersion: -1 }),
  /* 24 */ steps(
    set('group', { predictionTables: [] }),
    set('predictions', { scoreboard: [], history: {}, locationScoreboard: {} }),
    app({ appVersion: 33 }),
  ),
  /* 25 */ lineup({ predictionsActive: 0, activeSurvey: 0 }),
  /* 26 */ steps(lineup({ predictionsActive: 0, activeSurvey: 0 }), app({ appVersion: 33 })),
  /* 27 */ app({ lockdown: 0 }),
  /* 28 */ app({ appVersion: 34 }),
  /* 29 */ steps(app({ appVersion: 34, lockdown: 0 }), predictions6Boards, votesHero, results),
  /* 30 */ app({ appVersion: 35 }),
  /* 31 */ app({ appVersion: 36 }),
  /* 32 */ steps(
    app({ appVersion: 37 }),
    set('rezeduzi3', { hasAnimated: {} }),
    lineup({ year: 2023 }),
  ),
  /* 33 */ steps(
    rankAndThemes(38),
    replace('pulse', { ranks: { version: -1 }, themes: { version: -1 }, juryThemes: [] }),
  ),
  /* 34 */ newSeason(39),
  /* 35 */ newSeason(39),
  /* 36 */ newSeason(40),
  /* 37 */ newSeason(41),
  /* 38 */ newSeason(42),
  /* 39 */ steps(app({ activeSurvey: 0 }), predictions7Boards),
  /* 40 */ steps(set('user', { lastUserId: null }), app({ activeSurvey: 0 }), predictions7Boards),
  /* 41 */ steps(signInRecord, app({ appVersion: 43, activeSurvey: 0 }), predictions7Boards),
  /* 42 */ steps(signInRecord, app({ appVersion: 43, activeSurvey: 0 }), predictions7Boards),
  /* 43 */ steps(signInRecord, app({ onboardingSteps: 2 })),
  /* 44 */ steps(
    signInRecord,
    app({ daveviRu: 0, predictionsActive: 0, seasons: [], appVersion: 44, onboardingSteps: 2 }),
  ),
  /* 45 */ newProgrammes(45),
  /* 46 */ newProgrammes(46),
  /* 47 */ steps(newProgrammes(46), swedishOnly),
  /* 48 */ steps(newProgrammes(46), swedishOnly),
  /* 49 */ trophyRules,
  /* 50 */ steps(
    swedishOnly,
    trophyRules,
    app({ programs: [], appVersion: 47, featuresVersion: -1, onboardingSteps: 3 }),
  ),
  /* 51 */ steps(
    swedishOnly,
    trophyRules,
    app({ programs: [], appVersion: 47, featuresVersion: -1, themesVersion: -1 }),
  ),
  /* 52 */ steps(
    swedishOnly,
    trophyRules,
    app({
      programs: [],
      appVersion: 47,
      featuresVersion: -1,
      themesVersion: -1,
      onboardingSteps: 3,
    }),
  ),
];

/**
 * The last index of the list: 53 entries give 52. Append new migrations at the end. Taking one
 * out, even the empty 14, would shift those after it, while stored records carry the old numbers.
 * `migrate` slices from `version + 1`, so 50 runs 51 and 52, and -1 runs the whole list. A version
 * below -1 would count from the end instead.
 */
export const SCHEMA_VERSION = migrations.length - 1;

/** Changes a record of any older version to today's shape. One from a newer app stays as it is. */
export const migrate = (record: StoredRecord, version: number): StoredRecord =>
  steps(...migrations.slice(version + 1))(record);
