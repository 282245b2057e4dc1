/**
 * Lets the list of songs begin at the random start number `drawn`, so that the start page doesn't
 * always begin with the same song.
 */
export function rotation<Entry extends { start_number: number }>(
  entries: Entry[],
  drawn: number,
): Entry[] {
  // A song whose number is higher than the count of songs stays at the end. For example, 1, 2, 4,
  // 5, 6 becomes 4, 5, 1, 2, 6 if 3 is drawn.
  const isFirst = ({ start_number }: Entry) =>
    drawn <= start_number && start_number <= entries.length;
  return [...entries.filter(isFirst), ...entries.filter((entry) => !isFirst(entry))];
}
