/**
 * Turns the list of songs, so that the start page doesn't always begin with the same one. The song
 * with the start number `drawn`, a random one, comes first. Songs with lower numbers follow at the
 * end, and so do those with a number above `entries.length`.
 */
export function rotation<Entry extends { start_number: number }>(
  entries: Entry[],
  drawn: number,
): Entry[] {
  const isFirst = ({ start_number }: Entry) =>
    drawn <= start_number && start_number <= entries.length;
  return [...entries.filter(isFirst), ...entries.filter((entry) => !isFirst(entry))];
}
