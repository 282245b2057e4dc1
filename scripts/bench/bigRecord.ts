/** A stored state of some 5 MB, as a viewer has it after a season of lyrics, cards and chats. */
export function bigRecord(version: number): Record<string, unknown> {
  const cards = Array.from({ length: 20_000 }, (_, id) => ({
    id,
    name: `Kort ${id}`,
    text: 'En refräng som alla kan sjunga med i. '.repeat(5),
  }));
  return { rezeduzi3: { cards }, version };
}
