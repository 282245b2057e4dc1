import { useCallback, useState } from 'react';
import { useLocation, useParams } from 'react-router';

import { integer } from '@/core/values/numbers';
import { useAppSelector } from '@/core/store/useAppSelector';
import { onStageEntry } from '../state/voteCompetition';
import { voteOrder } from '../state/orderedEntries';

interface Pages {
  /** The entries' pages are in front of the list. */
  isOpen: boolean;
  /** Entry ids from the first page to the last; they stay so while the pages are open. */
  order: number[];
  current: number;
  /** The layers change places at once, without sliding. */
  isAtOnce: boolean;
}

const hasSameSongs = (one: number[], other: number[]) =>
  one.length === other.length && one.every((song) => other.includes(song));

/**
 * Which of the vote screen's two layers is in front, and which entry's page. While a song is on
 * stage the routes lead to a page, else to the list; `start` always leads there.
 */
export function useVotePages(start: boolean) {
  const { entryId } = useParams();
  const { key } = useLocation();
  const onStage = useAppSelector(onStageEntry);
  const order = useAppSelector(voteOrder);
  const song = [integer(entryId), onStage].find((one) => order.includes(one));

  const arrive = (): Pages => ({
    isOpen: !start && onStage !== 0 && song !== undefined,
    order,
    current: song ?? order[0],
    isAtOnce: true,
  });
  const [pages, setPages] = useState(arrive);
  const [route, setRoute] = useState({ key, start });

  if (!hasSameSongs(pages.order, order)) {
    // The first line-up may come late; another competition begins with its list.
    setPages(pages.order.length ? { ...arrive(), isOpen: false } : arrive());
  } else if (route.key !== key) {
    setRoute({ key, start });
    // A press on the bar leads back to the list also from a page that the list has opened.
    const hasLeftList = route.start && pages.isOpen;
    const isOpen = arrive().isOpen && !hasLeftList;
    setPages({
      isOpen,
      order: pages.isOpen ? pages.order : order,
      current: isOpen && song ? song : pages.current,
      isAtOnce: false,
    });
  }

  const back = useCallback(
    () => setPages((before) => ({ ...before, isOpen: false, isAtOnce: false })),
    [],
  );
  /** Without an entry the first page comes in. */
  const open = useCallback(
    (entry = order[0]) =>
      setPages((before) => ({
        isOpen: true,
        order: before.isOpen ? before.order : order,
        current: entry,
        isAtOnce: false,
      })),
    [order],
  );
  return { ...pages, onStage, open, back };
}
