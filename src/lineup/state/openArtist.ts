import { getHistory, historyEntry } from '@/core/navigation/globalHistory';
import type { EntryDetails } from './getCompetition';
import type { OffSeasonLineup } from './makeReadable';

/** Where the viewer is on the start field, the page of all seasons and their artists. */
export interface FieldPlace {
  seasonId: number;
  /** Only for a past season: its line-up. */
  pastSeason?: OffSeasonLineup;
  scrollPos: () => number;
}

/** Opens the page of an artist. Going back leads to the same place on the start field. */
export function openArtist(
  item: EntryDetails,
  cid: number,
  { seasonId, pastSeason, scrollPos }: FieldPlace,
): void {
  const { navigate, location } = getHistory();
  const scrollPosition = scrollPos();
  if (location?.pathname.includes('/gamestate')) {
    const state = { ...historyEntry()?.state, scrollPosition };
    navigate?.(`/gamestate/${seasonId}`, { replace: true, state });
  }
  const page = `${item.entry_id}/${cid}`;
  if (!pastSeason)
    return navigate?.(`/artistinfo/${page}`, { state: { scrollPos: scrollPosition } });
  navigate?.(`/offseason_artistinfo/${page}`, {
    state: { item, seasonLineup: pastSeason, scrollPos: scrollPosition },
  });
}
