import type { CompactLineup } from './compactFiles';
import { getCompetition, type CompetitionDetails } from './getCompetition';
import { readSeason } from './readSeason';
import type { Season, SeasonInfo } from './seasonRecords';

/** A past season. It isn't stored: only the screen that has loaded it keeps it. */
export interface OffSeasonLineup extends Omit<Season, 'competitions' | 'seasonInfo'> {
  seasonInfo: SeasonInfo;
  competitions: CompetitionDetails[];
}

/** The season is over, so nobody can vote or predict. */
const over = { appVoting: 0, phoneVoting: 0, predictionsAvailable: 0 };

/** Throws if a line-up can't be read, or doesn't say which season it is. */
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
