import { useSyncExternalStore } from 'react';
import { View } from 'react-native';

import { column } from '../screen/column';
import { keyboard } from './keyboard';
import type { KeyboardRoomProps } from './KeyboardRoom.types';
import { useStillPage } from './useStillPage';

export function KeyboardRoom({ least = 0, below = 0 }: KeyboardRoomProps) {
  const height = useSyncExternalStore(keyboard.subscribe, keyboard.height);
  useStillPage(height);
  const outside = document.documentElement.clientHeight - column.corner().y - column.size().height;
  // The column can be higher than the window, and `outside` negative, so look for a keyboard first.
  const room = height && height - below - outside;
  return <View style={{ height: Math.max(least, room) }} />;
}
