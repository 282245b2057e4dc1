import { useCallback, useState } from 'react';
import { useLocation, useParams } from 'react-router';

import { keep, keptAt, useKeptHere } from '@/core/navigation/useKept';
import { useReopensAt } from '@/core/navigation/useReopensAt';
import { integer } from '@/core/values/numbers';
import { useAppSelector } from '@/core/store/useAppSelector';
import { onStageEntry } from '../state/voteCompetition';
import { listedSongOnStage, voteOrder } from '../state/orderedEntries';
import { closed, opened, settled, type Pages } from './pages';

const hasSameSongs = (one: number[], other: number[]) =>
  one.length === other.length && one.every((song) => other.includes(song));

/**
 * Decides whether the vote screen shows its list or a song's page:
 *
 * - If the viewer comes back to a song's page, this page opens again.
 * - Otherwise the list opens if `start` is true, as at `/vote/start`. A path with a song's id opens
 *   that song's page.
 * - Any other path opens the page of the song on stage. It opens the list if no song is on stage,
 *   or if the viewer comes from a song's page that they had opened from the list at
 *   `/vote/start`.
 */
export function useVotePages(start: boolean) {
  const { entryId } = useParams();
  const { key, pathname } = useLocation();
  const kept = keptAt(key);
  const isOnAir = useAppSelector((state) => onStageEntry(state) !== 0);
  const onStage = useAppSelector(listedSongOnStage);
  const order = useAppSelector(voteOrder);
  const isKept = order.includes(kept?.openSong);
  const isNamed = order.includes(integer(entryId));
  const song = [kept?.openSong, integer(entryId), onStage].find((one) => order.includes(one));

  const arrive = (): Pages => ({
    isOpen: isKept || (!start && (isNamed || isOnAir) && song !== undefined),
    order,
    current: song ?? order[0],
    slot: 0,
    leaving: [],
    hasSlidIn: isKept && !!kept.isFromList,
  });
  const [pages, setPages] = useState(arrive);
  const [route, setRoute] = useState({ key, start });

  if (!hasSameSongs(pages.order, order)) {
    // If there were no songs before, the path decides what shows. If another competition has begun,
    // show the list of its songs.
    setPages(pages.order.length ? { ...arrive(), isOpen: false } : arrive());
  } else if (route.key !== key) {
    setRoute({ key, start });
    // If the viewer has opened a page from the list, the vote button in the app's bar leads back to
    // the list, and not to the song on stage.
    const hasLeftList = route.start && pages.isOpen && !isNamed;
    const { isOpen, hasSlidIn } = arrive();
    if (isKept) setPages({ ...opened(pages, order, song), hasSlidIn });
    else setPages(isOpen && !hasLeftList ? opened(pages, order, song) : closed(pages));
  }
  useKeptHere('openSong', pages.isOpen ? pages.current : undefined);
  useKeptHere('isFromList', pages.isOpen && pages.hasSlidIn);
  // During lockdown, the vote screen also shows at the paths of other screens. A restart must open
  // such a path again, and not the vote screen: after the lockdown, its own screen is back.
  const isOwnPath = pathname.startsWith('/vote');
  const shown = pages.isOpen ? `/vote/${pages.current}` : '/vote/start';
  useReopensAt(isOwnPath ? shown : pathname);

  // Whoever opens a song or turns to it wants to vote. So forget that friends' votes were open.
  const turn = useCallback(
    (change: (before: Pages) => Pages) => {
      keep(key, 'songTab', undefined);
      setPages(change);
    },
    [key],
  );
  const back = useCallback(() => turn(closed), [turn]);
  const settle = useCallback(() => setPages(settled), []);
  const open = useCallback(
    (entry?: number) => turn((before) => opened(before, order, entry)),
    [turn, order],
  );
  return { pages, onStage, open, back, settle };
}
