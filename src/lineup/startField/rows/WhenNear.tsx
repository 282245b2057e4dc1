import { useCallback, useEffect, useState, type ReactNode } from 'react';
import { View, type LayoutChangeEvent, type StyleProp, type ViewStyle } from 'react-native';

import { IsNear, type Approach } from '../approach';

interface Props {
  approach: Approach;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A row of a scrolled page, right below its scroller; its pictures wait for the viewer. */
export function WhenNear({ approach, style, children }: Props) {
  const [isNear, setNear] = useState(false);
  const show = useCallback(() => setNear(true), []);
  useEffect(() => () => void approach.leave(show), [approach, show]);
  const place = ({ nativeEvent }: LayoutChangeEvent) => {
    if (!isNear) approach.wait(show, nativeEvent.layout.y);
  };
  return (
    <View onLayout={place} style={style}>
      <IsNear value={isNear}>{children}</IsNear>
    </View>
  );
}
