import { Image } from './Image';
import type { PictureProps } from './Picture.types';

/** A picture fitted into its place. */
export const Picture = ({ source, otherwise, style }: PictureProps) => (
  <Image
    source={source}
    placeholder={otherwise}
    placeholderContentFit="contain"
    style={style}
    contentFit="contain"
  />
);
