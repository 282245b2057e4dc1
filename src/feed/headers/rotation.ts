/** The entries in their order, from a random start number to the last, and then the rest. */
export function rotation<Entry extends { start_number: number }>(
  entries: Entry[],
  drawn: number,
): Entry[] {
  const isFirst = ({ start_number }: Entry) =>
    drawn <= start_number && start_number <= entries.length;
  return [...entries.filter(isFirst), ...entries.filter((entry) => !isFirst(entry))];
}
