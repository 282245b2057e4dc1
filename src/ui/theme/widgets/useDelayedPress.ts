import { useLayoutEffect, useRef, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

const DELAY = 250;

interface Props {
  onPress: (event: GestureResponderEvent) => void;
}

/**
 * The press of a button that is busy from then on: at once for the eye, a little later for the
 * handler. It ends with the first redraw of the holder after the handler's call, which shows as a
 * new `props` object.
 */
export function useDelayedPress(props: Props) {
  // 'pending' until the call, then the properties that the call was made under.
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
