import { Image as PlatformImage, type ImageProps } from 'expo-image';

/** A picture is decoration, which screen readers pass over, unless it is given a label. */
export const Image = ({ accessibilityLabel = '', ...rest }: ImageProps) => (
  <PlatformImage accessibilityLabel={accessibilityLabel} {...rest} />
);
