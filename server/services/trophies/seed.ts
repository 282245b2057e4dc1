/*
 * Builds the published files for ranks and trophy rules from the catalogue, and lists the trophies
 * that some viewers start with. The rules map each rule's key to the code of its trophy.
 */
import { versioned } from '../../contest/publishedFiles';
import type { SeasonSeed } from '../../contest/seasonFiles';
import { seasons } from '../../seed';
import { KIOSK, runningSeason, seasonTrophies, stickyTrophies, type Trophy } from './catalogue';
import { rankData } from './rankTable';

/** The codes of the trophies that these viewers have from the start. */
export const wonAtStart: Record<string, number[] | undefined> = {
  lo: [1, 21, 22, 31, 32, 81, 82, 101, 102, 103],
  vera: [1, 2, 21, 28, 31, 38, 53, 83, 91],
  otto: [1, 22, 38, 61, 84],
  signe: [1, 21, 22, 30, 31, 32, 50, 65, 81, 82, 83, 91, 92],
};

export const trophyFiles = () => ({
  rankdata: rankData(),
  metadata: { translation: versioned(trophyRules()) },
});

/**
 * Trophies without a rule are left out. The rule `friends_5` of trophy 3 becomes the entry
 * `friends_5: 3`.
 */
const rulesOf = (trophies: Trophy[]) =>
  Object.fromEntries(trophies.flatMap(({ rule, code }) => (rule ? [[rule, code]] : [])));

/** The code that viewers scan in the arena of each competition. */
const arenaCodes = ({ competitions }: SeasonSeed) =>
  Object.fromEntries(competitions.map((_, index) => [`${index + 1}_QR`, `ARENA-${index + 1}`]));

/**
 * Every season gets its arena codes, but only the running one gets trophy rules. The comparison is
 * by identity, so `runningSeason` must stay an element of `seasons`.
 */
const trophyRules = () => ({
  sticky_trophies: { sticky: rulesOf(stickyTrophies) },
  seasonal_trophies: Object.fromEntries(
    seasons.map((season) => [
      season.id,
      { ...arenaCodes(season), ...(season === runningSeason && rulesOf(seasonTrophies)) },
    ]),
  ),
  qr_unlocks: [{ code: 'KIOSK-1', trophy: KIOSK, secret: 1 }],
});
