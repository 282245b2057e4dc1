import { Asset } from 'expo-asset';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import type { PictureProps } from './Picture.types';

const fitted = { width: '100%', height: '100%', objectFit: 'contain' } as const;

const addressOf = (source: number | string) =>
  typeof source === 'string' ? source : Asset.fromModule(source).uri;

function replace(picture: HTMLImageElement, address: string) {
  if (picture.getAttribute('src') !== address) picture.src = address;
}

/** Draws once: the kit for pictures from afar draws again when each has arrived. */
export const Picture = ({ source, otherwise, style }: PictureProps) => (
  <View style={[style as StyleProp<ViewStyle>, { pointerEvents: 'none' }]}>
    <img
      src={addressOf(source)}
      onError={({ currentTarget }) => otherwise && replace(currentTarget, addressOf(otherwise))}
      style={fitted}
      alt=""
      draggable={false}
    />
  </View>
);
