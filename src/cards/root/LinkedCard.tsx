import { useState } from 'react';
import { Navigate, useParams } from 'react-router';

import { leadUp } from '@/core/navigation/leadUp';
import { useAppSelector } from '@/core/store/useAppSelector';
import { integer } from '@/core/values/numbers';
import { Busy } from '@/ui/status/Busy';
import { Theme } from '@/ui/theme/Theme';
import { CardView } from '../album/CardView';
import { CardShareView } from '../giving/CardShareView';
import { Wash } from '../parts/Wash';
import { holdsCard } from '../state/selectors';

interface Props {
  /**
   * Whether the numbers of copies are loaded. Before that nobody knows if the viewer has the card.
   */
  isCounted: boolean;
  toGive?: boolean;
}

/** The card that the path names, enlarged or to be given away. Every way out leads to its album. */
export function LinkedCard({ isCounted, toGive }: Props) {
  const { album, id = '', sn: serial } = useParams();
  const isHeld = useAppSelector((state) => holdsCard(state, id));
  // The view stays open after the viewer has given away the last copy.
  const [offered, setOffered] = useState<string>();
  if (toGive && isHeld && isCounted && offered !== id) setOffered(id);

  const grid = `/rezeduzi/${integer(album)}/grid`;
  if (!isHeld && !(toGive && offered === id))
    return isCounted ? <Navigate to={grid} replace /> : <Busy size={160} asLayer />;

  const sn = Math.max(0, integer(serial) || 0);
  const close = () => leadUp(grid);
  return toGive ? (
    <>
      <CardShareView key={`${id}:${sn}`} cardId={id} sn={sn} closeOverlay={close} />
      <Theme.CloseButton onClickClose={close} />
    </>
  ) : (
    <>
      <Wash />
      <CardView key={`${id}:${sn}`} id={id} sn={sn} close={close} />
    </>
  );
}
