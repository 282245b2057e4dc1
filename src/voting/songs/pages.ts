/** What the vote screen shows: its list, or the page of a song in front of it. */
export interface Pages {
  /** Whether the songs' pages are in front of the list. */
  isOpen: boolean;
  /** Entry ids in the order of the pages, which stays the same while the pages are open. */
  order: number[];
  current: number;
  /**
   * The place of the current page in the row of pages: 0 is where the first page opened, 1 is one
   * screen to the right of that, -1 one to the left. Going from one song to another always moves
   * the row by one screen, even if `order` has other songs between the two.
   */
  slot: number;
  /** The pages that are sliding out, in the order in which the viewer has left them. */
  leaving: Placed[];
  /**
   * Whether what shows has slid in: a song's page that the viewer has opened from the list, or the
   * list after that. Back then leads from the page to the list, also after a visit to another
   * screen.
   */
  hasSlidIn: boolean;
}

interface Placed {
  entryId: number;
  slot: number;
}

/** How many pages slide out at once at most, when somebody taps faster than they slide. */
const MOST_LEAVING = 3;

/** Opens a song's page, or the first one. A song of another competition changes nothing. */
export function opened(pages: Pages, order: number[], song = order[0]): Pages {
  if (!order.includes(song)) return pages;
  const { current, slot } = pages;
  if (!pages.isOpen)
    return { isOpen: true, order, current: song, slot, leaving: [], hasSlidIn: true };
  if (song === current) return pages;
  const next = slot + Math.sign(pages.order.indexOf(song) - pages.order.indexOf(current));
  const leaving = [...pages.leaving, { entryId: current, slot }]
    .filter((one) => one.entryId !== song && one.slot !== next)
    .slice(-MOST_LEAVING);
  return { ...pages, current: song, slot: next, leaving };
}

export const settled = (pages: Pages): Pages =>
  pages.leaving.length ? { ...pages, leaving: [] } : pages;

export const closed = (pages: Pages): Pages => ({
  ...settled(pages),
  isOpen: false,
  hasSlidIn: true,
});

/**
 * Only visible pages get a heart. The pages beside them have just their header, so that its picture
 * is loaded before the viewer turns to them.
 */
export function mounted({ isOpen, order, current, slot, leaving }: Pages) {
  const seen = [{ entryId: current, slot }, ...leaving];
  const index = order.indexOf(current);
  const neighbours = [-1, 1]
    .map((step) => ({ entryId: order[index + step], slot: slot + step }))
    .filter(({ entryId }) => entryId !== undefined)
    .filter((one) =>
      seen.every((other) => one.entryId !== other.entryId && one.slot !== other.slot),
    );
  const inOrder = (placed: Placed[]) => placed.sort((one, other) => one.slot - other.slot);
  return { headers: inOrder([...seen, ...neighbours]), hearts: isOpen ? inOrder(seen) : [] };
}
