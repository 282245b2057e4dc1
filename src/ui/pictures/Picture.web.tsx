import { Asset } from 'expo-asset';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import type { PictureProps } from './Picture.types';

const fitted = { width: '100%', height: '100%', objectFit: 'contain' } as const;

/** Draws once: the kit for pictures from afar draws again when each has arrived. */
export const Picture = ({ source, style }: PictureProps) => (
  <View style={[style as StyleProp<ViewStyle>, { pointerEvents: 'none' }]}>
    <img src={Asset.fromModule(source).uri} style={fitted} alt="" draggable={false} />
  </View>
);
