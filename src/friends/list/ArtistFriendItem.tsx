import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { baseColors, type ProfileColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { B } from '@/ui/text/textStyles';
import { RoundSign } from '../parts/RoundControl';
import type { ArtistFriend } from './artistFriends';

/** How long an overlay may take to close before the page opens. */
const CLOSING = 250;

const ON_BLACK = { main: baseColors.black, light: baseColors.black, tx: 'white', dv: 'white' };

interface Props {
  artist: ArtistFriend;
  colors?: ProfileColors;
  /** Called at a press, to close the overlay. The artist's page opens a moment later. */
  onClick?: () => void;
}

/** The row of an artist or a host, which opens their page. */
export function ArtistFriendItem({ artist: { type, id, name, path }, colors, onClick }: Props) {
  const isHost = type === 'Profile';

  function open() {
    if (!path) return;
    if (!onClick) return void getHistory().navigate?.(path);
    onClick();
    setTimeout(() => void getHistory().navigate?.(path), CLOSING);
  }

  return (
    <Pressable role="link" testID="artist-row" disabled={!path} onPress={open} style={styles.row}>
      <ArtistImage
        id={id}
        type={isHost ? 'circle' : 'rounded'}
        noBorder={!!colors}
        style={styles.picture}
      />
      <B numberOfLines={2} style={[styles.name, { color: colors?.tx ?? baseColors.black }]}>
        {name}
      </B>
      {!!path && (
        <RoundSign icon="angle-right" colors={colors ?? (isHost ? undefined : ON_BLACK)} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(16),
    paddingVertical: 12,
    paddingLeft: rel(20),
    paddingRight: rel(13) + 7,
  },
  picture: { width: 60, height: 60 },
  name: { flex: 1, fontSize: Math.max(14, rel(20)) },
});
