import type { ImageProps } from 'expo-image';
import { Image, type ImageSourcePropType, type ImageStyle, type StyleProp } from 'react-native';

interface Props extends Pick<ImageProps, 'source' | 'contentFit' | 'style'> {
  onLoad: () => void;
  onError: () => void;
}

/**
 * A picture inside a view that will be captured. On Android, `expo-image` keeps its pictures in the
 * graphics memory, from which no capture can draw them.
 */
export const CapturedImage = ({ source, contentFit, style, onLoad, onError }: Props) => (
  <Image
    source={typeof source === 'string' ? { uri: source } : (source as ImageSourcePropType)}
    resizeMode={contentFit === 'contain' ? 'contain' : 'cover'}
    // The view may be captured as soon as the picture has loaded.
    fadeDuration={0}
    style={style as StyleProp<ImageStyle>}
    onLoad={onLoad}
    onError={onError}
  />
);
