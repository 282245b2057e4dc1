import { useEffect, useSyncExternalStore } from 'react';
import { View } from 'react-native';

import { column } from '../screen/column';
import { keyboard } from './keyboard';
import type { KeyboardRoomProps } from './KeyboardRoom.types';

export function KeyboardRoom({ least = 0, below = 0 }: KeyboardRoomProps) {
  const height = useSyncExternalStore(keyboard.subscribe, keyboard.height);
  // The browser has scrolled the page to show the field. Scroll back: this view already keeps the
  // field above the keyboard.
  useEffect(() => {
    if (height) window.scrollTo(0, 0);
  }, [height]);
  const outside = document.documentElement.clientHeight - column.corner().y - column.size().height;
  return <View style={{ height: Math.max(least, height - below - outside) }} />;
}
