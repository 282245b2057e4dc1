import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { useLocation } from 'react-router';

import { useKeptScroll } from './useKeptScroll';

type Props = Omit<ScrollViewProps, 'onContentSizeChange' | 'onLayout' | 'onScroll'>;

/**
 * A page that scrolls. When the viewer goes back to it, it is where they left it. Each visit mounts
 * the content anew, because `useKeptScroll` reads the kept position only when it mounts.
 */
export const KeptScrollView = (props: Props) => <Visit key={useLocation().key} {...props} />;

function Visit(props: Props) {
  const scroller = useRef<ScrollView>(null);
  const { events, forget } = useKeptScroll(scroller, true);
  const onClose = useEffectEvent(forget);
  useEffect(() => () => onClose(), []);
  return <ScrollView ref={scroller} scrollEventThrottle={16} {...props} {...events} />;
}
