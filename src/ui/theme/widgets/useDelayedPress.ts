import { useLayoutEffect, useRef, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

const DELAY = 250;

interface Props {
  onPress: (event: GestureResponderEvent) => void;
}

/**
 * For a button that looks busy after a press. The handler is called a little later, so that the
 * viewer always sees the busy look. The button looks normal again when its parent redraws it, with
 * a new `props` object.
 */
export function useDelayedPress(props: Props) {
  // After a press, this is 'pending' until the handler is called. From then on, it is the `props`
  // that the button had at the call: the button looks busy until it gets new `props`.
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
