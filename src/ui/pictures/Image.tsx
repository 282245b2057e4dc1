import { Image as PlatformImage, type ImageProps } from 'expo-image';
import { createContext, use, useLayoutEffect, useRef, useState } from 'react';

import { PICTURE_PACE, useAnotherTry } from '@/core/life/tries';
import { CapturedImage } from '@/device/share/CapturedImage';

/**
 * For a view that is turned into a picture to share. Each `Image` inside adds a promise, which
 * resolves when the image has loaded, or can't be loaded.
 */
export const Arrivals = createContext<Set<Promise<void>> | null>(null);

/**
 * A picture, which screen readers skip unless it has a label. If it can't be loaded, it is tried
 * again.
 */
export function Image({ alt = '', accessibilityLabel = alt, ...rest }: ImageProps) {
  const Kind = use(Arrivals) ? AwaitedImage : PlatformImage;
  const { tries, onFailure } = useAnotherTry(PICTURE_PACE);
  return <Kind key={tries} accessibilityLabel={accessibilityLabel} onError={onFailure} {...rest} />;
}

/**
 * An `Image` in a view that is turned into a picture to share. Nobody sees that view, and the
 * picture is made only after the image has loaded. So the placeholder shows only if the image can't
 * be loaded.
 */
function AwaitedImage({ source, placeholder, ...rest }: ImageProps) {
  const arrivals = use(Arrivals);
  const arrive = useRef<() => void>(undefined);
  const [hasFailed, setFailed] = useState(false);
  useLayoutEffect(() => {
    arrivals?.add(new Promise((resolve) => (arrive.current = resolve)));
    return () => arrive.current?.();
  }, [arrivals]);
  return (
    <CapturedImage
      {...rest}
      source={hasFailed ? (placeholder as ImageProps['source']) : source}
      onLoad={() => arrive.current?.()}
      onError={() => (placeholder && !hasFailed ? setFailed(true) : arrive.current?.())}
    />
  );
}
