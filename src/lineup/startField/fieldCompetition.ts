import type { CompetitionDetails, EntryDetails } from '../state/getCompetition';
import type { ResultRow } from '../state/seasonRecords';

/**
 * An entry on the start field, the page of all seasons. `sortPosition` and `finalPosition` come
 * with the results.
 */
export interface FieldEntry extends EntryDetails {
  /** Its place, 1 for the first. */
  sortPosition?: number;
  /**
   * In a heat, this says where the place leads: 1 is the final, 2 the qualification, 3 is out. In
   * the final, it is the place itself, or -1 for the lower places. 0 means that there is no result.
   */
  finalPosition?: number;
}

export interface FieldCompetition extends Omit<CompetitionDetails, 'entries'> {
  entries: FieldEntry[];
  /** Whether every entry has a place. */
  done?: boolean;
}

/** Adds the results to a competition and its entries. */
export function withPlaces(
  competition: CompetitionDetails,
  allResults: ResultRow[],
): FieldCompetition {
  const rows = allResults.filter((row) => row.competition_id === competition.competitionId);
  if (!rows.length) return competition;
  const entries = competition.entries.map((entry) => {
    const place = rows.find((row) => row.entry_id === entry.entry_id)?.final_position;
    const meaning = place === undefined ? 0 : Number(competition.positions?.[place]);
    return { ...entry, sortPosition: place, finalPosition: meaning || 0 };
  });
  return { ...competition, entries, done: rows.length === entries.length };
}
