/** The start field from a drawn start number up to the number of songs, and then the rest. */
export function rotation<Entry extends { start_number: number }>(
  entries: Entry[],
  drawn: number,
): Entry[] {
  const isFirst = ({ start_number }: Entry) =>
    drawn <= start_number && start_number <= entries.length;
  return [...entries.filter(isFirst), ...entries.filter((entry) => !isFirst(entry))];
}
