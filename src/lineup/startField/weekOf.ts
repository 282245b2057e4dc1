import { isSequential } from '@/core/values/collections';
import { timestamp } from '@/core/dates';
import type { FieldCompetition } from './fieldCompetition';

const WEEK = 7 * 24 * 60 * 60 * 1000;

export interface ContestWeek {
  /** This week's competition (see `weekBegins`). */
  current?: FieldCompetition;
  /**
   * Whether this week's competition is the final, and the places of all its artists are known. The
   * start field then shows them in that order.
   */
  isDecidedFinal: boolean;
  /** The final and the qualification, with those who have gone on to them. */
  final?: FieldCompetition;
  semi?: FieldCompetition;
  /** The competitions that the page lists below these. */
  rest: FieldCompetition[];
}

/**
 * The entries that have gone on to the final (`meaning` 1) or to the qualification (2). In the
 * final itself, 1 and 2 are places, so its entries are left out.
 */
function goneOn(competitions: FieldCompetition[], meaning: number) {
  return competitions
    .filter(({ positions }) => !isSequential(positions))
    .flatMap(({ entries }) => entries)
    .filter(({ finalPosition }) => finalPosition === meaning);
}

const withEntries = (
  competition: FieldCompetition | undefined,
  entries: FieldCompetition['entries'],
) => (competition && entries.length ? { ...competition, entries } : undefined);

/** A competition's week begins seven days before the competition itself. */
export function weekBegins(competitions: FieldCompetition[], competitionNr: number | undefined) {
  const main = competitions.find(({ competitionId }) => competitionId === competitionNr);
  return main ? timestamp(main.start_time) - WEEK : Infinity;
}

/**
 * Decides how the page arranges the running season's competitions. `isNear` tells whether the week
 * of `competitionNr` has begun. Until then, the page shows only `rest`.
 */
export function weekOf(
  competitions: FieldCompetition[],
  competitionNr: number | undefined,
  isNear: boolean,
): ContestWeek {
  const at = competitions.findIndex(({ competitionId }) => competitionId === competitionNr);
  const main = competitions[at];
  if (!main) return { isDecidedFinal: false, rest: competitions };

  const last = competitions.length - 1;
  const final = at === last ? undefined : withEntries(competitions[last], goneOn(competitions, 1));
  const semi =
    last > 1 && at < last - 1
      ? withEntries(competitions[last - 1], goneOn(competitions, 2))
      : undefined;
  const isShownAbove = (index: number) =>
    (isNear && index === at) || (!!final && index === last) || (!!semi && index === last - 1);

  return {
    current: isNear ? main : undefined,
    isDecidedFinal: at === last && !!main.done && isSequential(main.positions),
    ...(isNear && { final, semi }),
    rest: competitions.filter((_, index) => !isShownAbove(index)),
  };
}
