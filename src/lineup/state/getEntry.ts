/*
 * Finds an entry by id and joins it with its contestant; the exported getters share this search
 * and give null for an id that the season lacks.
 */
import type { ContestState } from '@/core/contest/contestState';
import type { Entry, Season } from './seasonRecords';

function findEntry({ entries, contestants }: Season, entryId: unknown): Entry | null {
  const entry = entries.find((one) => one.entry_id === entryId);
  if (!entry) return null;
  const { contestant_id } = entry;
  // A contestant already joined by `readSeason` wins; the search may still find none and leave
  // undefined.
  const contestant =
    entry.contestant ?? contestants.find((one) => one.contestant_id === contestant_id);
  return { ...entry, contestant };
}

export function getEntry(lineup: Season, entryId: number): (Entry & { rounds?: number }) | null {
  const entry = findEntry(lineup, entryId);
  // Without an entry, this result goes unused.
  const competition = lineup.competitions.find(
    (one) => one.competition_id === entry?.competition_id,
  );
  return entry && { ...entry, rounds: competition?.rounds };
}

/**
 * The entry on stage.
 * @public Not used today: the screens need only its id.
 */
export const getArtistOnStage = (
  lineup: Season,
  { current }: { current: ContestState },
): Entry | null => (current.onStage ? findEntry(lineup, current.onStage) : null);
