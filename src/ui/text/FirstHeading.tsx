import {
  createContext,
  isValidElement,
  use,
  useCallback,
  useEffect,
  useRef,
  useState,
  type ReactNode,
} from 'react';
import { View, type ViewProps } from 'react-native';

import { screenReader } from '@/device/screen/screenReader';
import { regainFocus } from '@/device/screen/lostFocus';
import { useIsCovered } from '@/device/screen/useModality';

interface Heard {
  /** The same object as long as the heading stays mounted. */
  heading: object;
  words: string;
}

const Listener = createContext<((heard: Heard) => void) | null>(null);

interface Props extends ViewProps {
  /** What the view shows, such as a path. Nothing is said while this is empty. */
  of: string | false;
}

/**
 * Lets a screen reader say the first heading in this view, each time the view shows something else.
 * Waits until no dialog covers the view.
 */
export function FirstHeading({ of: shown, ...rest }: Props) {
  const view = useRef<View>(null);
  const said = useRef<Heard>(null);
  const isCovered = useIsCovered(view);
  const [first, setFirst] = useState<Heard & { shown: Props['of'] }>();
  const hear = useCallback(
    (heard: Heard) => setFirst((now) => (now?.shown === shown ? now : { ...heard, shown })),
    [shown],
  );
  useEffect(() => regainFocus(view.current), [shown]);
  useEffect(() => {
    // What was hidden is said again when it shows again.
    if (!shown) return void (said.current = null);
    if (!first || first.shown !== shown || isCovered) return;
    const { current } = said;
    said.current = first;
    // Another path may show the same page, such as its next tab.
    if (current?.heading !== first.heading || current.words !== first.words)
      screenReader.say(first.words);
  }, [first, shown, isCovered]);
  return (
    <Listener value={hear}>
      <View ref={view} {...rest} />
    </Listener>
  );
}

function wordsIn(node: ReactNode): string {
  if (typeof node === 'string' || typeof node === 'number') return String(node);
  if (Array.isArray(node)) return node.map(wordsIn).join('');
  return isValidElement<{ children?: ReactNode }>(node) ? wordsIn(node.props.children) : '';
}

/**
 * Tells the `FirstHeading` around it of a heading, or of the name of a page that shows none. Draws
 * nothing.
 */
export function Title({ children }: { children?: ReactNode }) {
  const hear = use(Listener);
  const [heading] = useState({});
  const words = wordsIn(children);
  useEffect(() => {
    if (words) hear?.({ heading, words });
  }, [hear, heading, words]);
  return null;
}
