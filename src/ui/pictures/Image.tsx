import { Image as PlatformImage, type ImageProps } from 'expo-image';
import { createContext, use, useLayoutEffect, useRef, useState } from 'react';

import { useAnotherTry } from '@/core/life/reconnections';

/** For a view that is to be captured: each picture within puts here what tells that it has come. */
export const Arrivals = createContext<Set<Promise<void>> | null>(null);

/**
 * A picture is decoration, which screen readers pass over, unless it is given a label. One that
 * couldn't be had is asked for again when the connection returns.
 */
export function Image({ alt = '', accessibilityLabel = alt, ...rest }: ImageProps) {
  const Kind = use(Arrivals) ? AwaitedImage : PlatformImage;
  const { tries, onFailure } = useAnotherTry();
  return <Kind key={tries} accessibilityLabel={accessibilityLabel} onError={onFailure} {...rest} />;
}

/** Loads though it is off the screen. Its placeholder stands in only when it can't be had. */
function AwaitedImage({ source, placeholder, ...rest }: ImageProps) {
  const arrivals = use(Arrivals);
  const arrive = useRef<() => void>(undefined);
  const [hasFailed, setFailed] = useState(false);
  useLayoutEffect(() => {
    arrivals?.add(new Promise((resolve) => (arrive.current = resolve)));
    return () => arrive.current?.();
  }, [arrivals]);
  return (
    <PlatformImage
      {...rest}
      source={hasFailed ? (placeholder as ImageProps['source']) : source}
      loading="eager"
      onLoad={() => arrive.current?.()}
      onError={() => (placeholder && !hasFailed ? setFailed(true) : arrive.current?.())}
    />
  );
}
