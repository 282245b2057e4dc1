/*
 * Builds the first set of published files, as a map from name to content. The static routes look
 * files up by these names. `serviceBases` fills the settings with an address for each service,
 * which starts with the placeholder `HERE` until `withAddresses` puts in the caller's origin.
 */
import { programs, seasons } from '../../seed';
import { contestTerms } from '../../texts/terms';
import type { JsonRecord } from '../../wire/json';
import { HERE } from '../../wire/here';
import { lineupFile, resultsFile } from '../../contest/seasonFiles';

/** The files that this service publishes, by name, as they are when the backend starts. */
export function seededFiles(now: number): Record<string, JsonRecord> {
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
  };
  // The names must match what `nameOf` joins from the path: a season with the id 47 gives
  // `47/lineup` and `47/results`.
  for (const season of seasons) {
    files[`${season.id}/lineup`] = lineupFile(season, now);
    files[`${season.id}/results`] = resultsFile(season, now);
  }
  return files;
}

/** Where the app finds each service. Some old names lead to the service that has replaced them. */
function serviceBases() {
  // Keys are the names in the settings, values are paths on this backend. Several keys may share a
  // path, as `tavoPush` and `tavoPushDevices` do.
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
  // `withAddresses` replaces `HERE` only at the start of a text, so it has to come first:
  // `{here}/vote` becomes the origin and `/vote`.
  return Object.fromEntries(Object.entries(bases).map(([key, base]) => [key, `${HERE}/${base}`]));
}
