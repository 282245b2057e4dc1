import { useState } from 'react';

import { rel } from '@/core/deviceMetrics';
import { roundedTimestamp } from '@/core/dates';
import { AvatarImage } from '@/ui/people/AvatarImage';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import type { Player } from '../state/selectors';

interface Props {
  /** Grey without one. */
  player?: Partial<Player>;
  /** In design units. */
  size: number;
  /** Nobody tells the app when a stranger has a new picture, so it is kept for a minute only. */
  isStranger?: boolean;
}

/** A player's round picture, in the ring of that player's own viewer group. */
export function ProfileImage({ player, size, isStranger }: Props) {
  const [minute] = useState(roundedTimestamp);
  const style = { width: rel(size), height: rel(size) };
  if (player && !isStranger) return <ProfileAvatarImage user={player} jury={0} style={style} />;
  const address = player?.profileImage;
  const source = address && `${address}${address.includes('?') ? '&' : '?'}c=${minute}`;
  return <AvatarImage source={source} jury={player?.jury ?? 0} style={style} />;
}
