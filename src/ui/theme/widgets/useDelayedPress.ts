import { useLayoutEffect, useRef, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

const DELAY = 250;

interface Props {
  onPress: (event: GestureResponderEvent) => void;
}

/**
 * For a button that looks busy after a press. It looks busy at once, and the handler is called a
 * little later. The button looks normal again when the parent redraws after that call, which shows
 * as a new `props` object.
 */
export function useDelayedPress(props: Props) {
  // 'pending' until the call; then the props at that time.
  const [busy, setBusy] = useState<'pending' | Props | null>(null);
  const isBusy = busy === 'pending' || busy === props;
  const drawn = useRef(props);
  const isLocked = useRef(false);
  useLayoutEffect(() => {
    drawn.current = props;
    isLocked.current = isBusy;
  });

  const press = (event: GestureResponderEvent) => {
    if (isLocked.current) return;
    isLocked.current = true;
    setBusy('pending');
    setTimeout(() => {
      setBusy(drawn.current);
      props.onPress(event);
    }, DELAY);
  };
  return { isBusy, press };
}
