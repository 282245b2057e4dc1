import type { CompactLineup } from './compactFiles';
import { getCompetition, type CompetitionDetails } from './getCompetition';
import { readSeason } from './readSeason';
import type { Season, SeasonInfo } from './seasonRecords';

/** A past season. The store has none: the start field loads them each time it opens. */
export interface OffSeasonLineup extends Omit<Season, 'competitions' | 'seasonInfo'> {
  seasonInfo: SeasonInfo;
  competitions: CompetitionDetails[];
}

/** The season is over, so nobody can vote or predict. */
const over = { appVoting: 0, phoneVoting: 0, predictionsAvailable: 0 };

/**
 * Turns the published file of a past season into the records that the screens use. Throws if the
 * file can't be read.
 */
export function makeReadable(file: CompactLineup): OffSeasonLineup {
  const season = readSeason(file);
  if (!file.season) throw new Error('A line-up without its season.');
  const votingClosed = season.entries.map(({ entry_id }) => entry_id);
  return {
    ...season,
    seasonInfo: season.seasonInfo as SeasonInfo,
    competitions: season.competitions.map(({ competition_id }) => ({
      ...(getCompetition(
        season,
        { current: { votingClosed } },
        competition_id,
      ) as CompetitionDetails),
      ...over,
    })),
  };
}
