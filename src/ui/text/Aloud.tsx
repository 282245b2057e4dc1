import { createContext, useEffect, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';

import { screenReader } from '@/device/screen/screenReader';

/** true for the texts that a screen reader says as soon as they show. */
export const IsAloud = createContext(false);

/**
 * A message that a screen reader says as soon as it shows, and again when it changes. Good news is
 * an alert too, because browsers often say no other message that comes together with its element.
 */
export const Aloud = (props: ViewProps) => (
  <IsAloud value={true}>
    {/* eslint-disable-next-line no-restricted-syntax -- `Said` tells phones */}
    <View role="alert" {...props} />
  </IsAloud>
);

const isWord = (part: ReactNode) => typeof part === 'string' || typeof part === 'number';

/**
 * Lets a phone's screen reader say a text. Draws nothing. In a browser, the role of `Aloud` is
 * enough.
 */
export function Said({ children }: { children?: ReactNode }) {
  const words = [children].flat().filter(isWord).join('');
  useEffect(() => screenReader.alert(words), [words]);
  return null;
}
