import type { CompactLineup } from './compactFiles';
import { getCompetition, type CompetitionDetails } from './getCompetition';
import { readSeason } from './readSeason';
import type { Season, SeasonInfo } from './seasonRecords';

/** A past season; it lives only as long as the screen that has asked for it. */
export interface OffSeasonLineup extends Omit<Season, 'competitions' | 'seasonInfo'> {
  seasonInfo: SeasonInfo;
  competitions: CompetitionDetails[];
}

/** Nothing can be voted for or predicted any more. */
const over = { appVoting: 0, phoneVoting: 0, predictionsAvailable: 0 };

/** Throws for a line-up that can't be read, or that doesn't say which season it is. */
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
