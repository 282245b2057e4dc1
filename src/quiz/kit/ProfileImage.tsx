import { useState } from 'react';

import { rel } from '@/core/deviceMetrics';
import { roundedTimestamp } from '@/core/dates';
import { AvatarImage } from '@/ui/people/AvatarImage';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import type { Player } from '../state/selectors';

interface Props {
  /** Without a player, the default avatar shows, in a grey ring. */
  player?: Partial<Player>;
  /** In points of the design, as for `rel`. */
  size: number;
  /**
   * For somebody who isn't a friend. The app isn't told when a stranger changes their picture. So
   * it loads the picture anew if it is shown again after a minute.
   */
  isStranger?: boolean;
}

/** A player's profile picture, with a ring in the colour of their viewer group. */
export function ProfileImage({ player, size, isStranger }: Props) {
  const [minute] = useState(roundedTimestamp);
  const style = { width: rel(size), height: rel(size) };
  if (player && !isStranger) return <ProfileAvatarImage user={player} jury={0} style={style} />;
  const address = player?.profileImage;
  const source = address && `${address}${address.includes('?') ? '&' : '?'}c=${minute}`;
  return <AvatarImage source={source} jury={player?.jury ?? 0} style={style} />;
}
