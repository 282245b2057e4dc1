import { Asset } from 'expo-asset';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { PICTURE_PACE, useAnotherTry } from '@/core/life/tries';
import type { PictureProps } from './Picture.types';

const fitted = { width: '100%', height: '100%', objectFit: 'contain' } as const;

const addressOf = (source: number | string) =>
  typeof source === 'string' ? source : Asset.fromModule(source).uri;

/**
 * A picture that fits into its frame. In a browser it is a plain `<img>`, because React would draw
 * an `Image` again when the picture has loaded.
 */
export function Picture({ source, otherwise, style }: PictureProps) {
  const { tries, onFailure } = useAnotherTry(PICTURE_PACE);

  function standIn(picture: HTMLImageElement) {
    onFailure();
    const address = otherwise && addressOf(otherwise);
    if (address && picture.getAttribute('src') !== address) picture.src = address;
  }

  return (
    <View style={[style as StyleProp<ViewStyle>, { pointerEvents: 'none' }]}>
      <img
        key={tries}
        src={addressOf(source)}
        onError={({ currentTarget }) => standIn(currentTarget)}
        style={fitted}
        alt=""
        draggable={false}
      />
    </View>
  );
}
