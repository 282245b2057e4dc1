import { Image } from 'expo-image';

import type { PictureProps } from './Picture.types';

/** One of the app's own pictures, fitted into its place. */
export const Picture = ({ source, style }: PictureProps) => (
  <Image source={source} style={style} contentFit="contain" />
);
