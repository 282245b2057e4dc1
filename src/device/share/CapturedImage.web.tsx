import { Image, type ImageProps } from 'expo-image';

/** A picture inside a view that will be captured. It loads even outside the screen. */
export const CapturedImage = (props: ImageProps) => <Image {...props} loading="eager" />;
