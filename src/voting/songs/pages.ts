/** Which of the vote screen's two layers is in front, and which song's page. */
export interface Pages {
  /** The songs' pages are in front of the list. */
  isOpen: boolean;
  /** Entry ids from the first page to the last; they stay so while the pages are open. */
  order: number[];
  current: number;
  /** Where the current page stands, in widths of the screen. Every move is one step, however far. */
  slot: number;
  /** The page that slides out, while it does. */
  leaving?: Placed;
  /** The layers change places at once, without sliding. */
  isAtOnce: boolean;
}

interface Placed {
  entryId: number;
  slot: number;
}

/** Brings in a song's page, or the first. One that isn't of this competition changes nothing. */
export function opened(pages: Pages, order: number[], song = order[0]): Pages {
  if (!order.includes(song)) return pages;
  const { current, slot } = pages;
  if (!pages.isOpen) return { isOpen: true, order, current: song, slot, isAtOnce: false };
  if (song === current) return pages;
  const step = Math.sign(pages.order.indexOf(song) - pages.order.indexOf(current));
  return { ...pages, current: song, slot: slot + step, leaving: { entryId: current, slot } };
}

export const settled = (pages: Pages): Pages =>
  pages.leaving ? { ...pages, leaving: undefined } : pages;

export const closed = (pages: Pages): Pages => ({
  ...settled(pages),
  isOpen: false,
  isAtOnce: false,
});

/** Only what can be seen has a heart; the neighbours' headers wait with their pictures. */
export function mounted({ isOpen, order, current, slot, leaving }: Pages) {
  const seen: Placed[] = [{ entryId: current, slot }, ...(leaving ? [leaving] : [])];
  const index = order.indexOf(current);
  const neighbours = [-1, 1]
    .map((step) => ({ entryId: order[index + step], slot: slot + step }))
    .filter((one) => one.entryId !== undefined && one.slot !== leaving?.slot);
  const inOrder = (placed: Placed[]) => placed.sort((one, other) => one.slot - other.slot);
  return { headers: inOrder([...seen, ...neighbours]), hearts: isOpen ? inOrder(seen) : [] };
}
