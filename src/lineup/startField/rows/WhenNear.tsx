/*
 * Keeps one flag per row, which starts as false and can only turn true, and passes it down through
 * `IsNear`. A layout puts the row on the waiting list of `approach` along with a way to measure
 * it, and unmounting takes it off.
 */
import { useCallback, useEffect, useRef, useState, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { inColumn } from '@/core/deviceMetrics';
import { IsNear, type Approach } from '../approach';

interface Props {
  approach: Approach;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A row of a long page. Its pictures load only when the viewer has scrolled close to it. */
export function WhenNear({ approach, style, children }: Props) {
  const [isNear, setNear] = useState(false);
  const row = useRef<View>(null);
  // Has to remain the same function between renders, since `wait` and `leave` both receive it and
  // the effect depends on it.
  const show = useCallback(() => setNear(true), []);
  useEffect(() => () => void approach.leave(show), [approach, show]);
  const place = () => {
    if (isNear) return;
    approach.wait(show, (tell) =>
      row.current?.measureInWindow((x, y) => tell(inColumn({ x, y }).y)),
    );
  };
  return (
    <View ref={row} onLayout={place} style={style}>
      <IsNear value={isNear}>{children}</IsNear>
    </View>
  );
}
