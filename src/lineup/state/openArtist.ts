import { getHistory } from '@/core/navigation/globalHistory';
import type { EntryDetails } from './getCompetition';
import type { OffSeasonLineup } from './makeReadable';

/** Where a card stands. */
export interface FieldPlace {
  seasonId: number;
  /** The season's own line-up, for a past one. */
  pastSeason?: OffSeasonLineup;
  scrollPos: () => number;
}

/** Opens the page of a card's artist, so that going back leads to the same card again. */
export function openArtist(
  item: EntryDetails,
  cid: number,
  { seasonId, pastSeason, scrollPos }: FieldPlace,
): void {
  const { navigate, location } = getHistory();
  const scrollPosition = scrollPos();
  if (location?.pathname.includes('/gamestate')) {
    navigate?.(`/gamestate/${seasonId}`, { replace: true, state: { scrollPosition } });
  }
  const page = `${item.entry_id}/${cid}`;
  if (!pastSeason)
    return navigate?.(`/artistinfo/${page}`, { state: { scrollPos: scrollPosition } });
  navigate?.(`/offseason_artistinfo/${page}`, {
    state: { item, seasonLineup: pastSeason, scrollPos: scrollPosition },
  });
}
