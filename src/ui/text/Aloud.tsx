import { createContext, useEffect, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';

import { screenReader } from '@/device/screen/screenReader';

/** true for the texts that a screen reader says as soon as they show. */
export const IsAloud = createContext(false);

interface Props extends ViewProps {
  /** "status" is for good news, which may wait until the screen reader has ended its sentence. */
  role?: 'alert' | 'status';
}

/** A message that a screen reader says as soon as it shows, and again when it changes. */
export const Aloud = ({ role = 'alert', ...rest }: Props) => (
  <IsAloud value={true}>
    <View role={role} {...rest} />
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
