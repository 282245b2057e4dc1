import type { EntryDetails } from '../state/getCompetition';

export const oncePerArtist = (entries: EntryDetails[]): EntryDetails[] =>
  entries.filter(
    ({ contestant_id }, at) =>
      entries.findIndex((other) => other.contestant_id === contestant_id) === at,
  );

/**
 * Artists in rows of `columns`. Empty cells (null) are added at the end, so that the number of all
 * cells is a multiple of `fillUpTo`. By default, they fill the last row.
 */
export function gridRows(
  entries: EntryDetails[],
  columns: number,
  fillUpTo = columns,
): (EntryDetails | null)[][] {
  const missing = (fillUpTo - (entries.length % fillUpTo)) % fillUpTo;
  const cells = [...entries, ...Array<null>(missing).fill(null)];
  return Array.from({ length: Math.ceil(cells.length / columns) }, (_, row) =>
    cells.slice(row * columns, (row + 1) * columns),
  );
}
