import type { ImageProps, ImageStyle } from 'expo-image';
import { StyleSheet, View, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { globalStore } from '@/core/store/globalStore';
import { Image } from './Image';

/** For this id, `ArtistImage` shows the picture for unknown artists. */
export const UNKNOWN_ARTIST = 9999;

const unknownArtist = {
  square: require('@/assets/img/artists/9999_square.jpg'),
  rect: require('@/assets/img/artists/9999_rect.jpg'),
  live: require('@/assets/img/artists/9999_rect.jpg'),
  card: require('@/assets/img/artists/9999_card.jpg'),
};

type Kind = keyof typeof unknownArtist;
/** The widths in which the pictures exist. */
const widths: Record<Kind, number> = { square: 246, rect: 750, live: 750, card: 330 };

interface Props {
  /** The id of an artist or a host. */
  id: number | string;
  type?: Kind | 'circle' | 'rounded';
  style?: StyleProp<ViewStyle>;
  /** The style of the picture itself. `style` is for the frame around it. */
  addStyle?: StyleProp<ImageStyle>;
  noBorder?: boolean;
  /** The line-up of another season, to show a picture from that season. */
  seasonLineup?: { images?: Record<string, Partial<Record<Kind, string>>> };
  /** Shown while the picture loads, or if there is none. Replaces `unknownArtist`. */
  defaultCustom?: ImageProps['placeholder'];
  addBlur?: number;
  onLayout?: ViewProps['onLayout'];
}

function addressOf(id: number | string, kind: Kind, seasonLineup: Props['seasonLineup']) {
  const { lineup, app } = globalStore.getState();
  const name = (seasonLineup ?? lineup).images?.[id]?.[kind];
  if (!name || Number(id) === UNKNOWN_ARTIST) return null;
  return `${app.settings?.images ?? ''}/${name}-${widths[kind]}.jpg`;
}

export function ArtistImage({
  id,
  type = 'rect',
  style,
  addStyle,
  noBorder,
  seasonLineup,
  defaultCustom,
  addBlur = 0,
  onLayout,
}: Props) {
  const isSquare = type === 'circle' || type === 'rounded';
  const kind = isSquare ? 'square' : type;
  const address = addressOf(id, kind, seasonLineup);
  const standIn = defaultCustom ?? unknownArtist[kind] ?? unknownArtist.rect;
  // A blurred picture becomes transparent at its edges, so these are outside the frame.
  const edge = addBlur > 0 && { margin: -2 * addBlur };
  return (
    <View
      onLayout={isSquare ? onLayout : undefined}
      style={[
        isSquare && styles[type],
        addBlur > 0 && styles.clipped,
        style,
        type === 'circle' && noBorder && styles.noBorder,
      ]}
    >
      <Image
        source={address ?? (standIn as ImageProps['source'])}
        placeholder={address ? standIn : undefined}
        placeholderContentFit="cover"
        contentFit="cover"
        contentPosition="top"
        recyclingKey={address}
        blurRadius={addBlur}
        style={[styles.picture, edge, addStyle]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  picture: { flex: 1, alignSelf: 'stretch' },
  clipped: { overflow: 'hidden' },
  circle: {
    aspectRatio: 1,
    borderRadius: 999,
    overflow: 'hidden',
    borderWidth: 3,
    borderColor: '#ffffff',
  },
  rounded: { aspectRatio: 1, borderRadius: rel(10), overflow: 'hidden' },
  noBorder: { borderWidth: 0 },
});
