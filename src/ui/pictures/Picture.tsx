import { Image } from './Image';
import type { PictureProps } from './Picture.types';

/** A picture that fits into its frame. */
export const Picture = ({ source, otherwise, style }: PictureProps) => (
  <Image
    source={source}
    placeholder={otherwise}
    placeholderContentFit="contain"
    style={style}
    contentFit="contain"
  />
);
