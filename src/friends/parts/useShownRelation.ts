import { useState } from 'react';

interface Entry {
  userId?: string;
  state?: string;
}

interface Pressed {
  entry: Entry;
  /** What the press is expected to lead to. */
  state: string | undefined;
}

/**
 * The relation that a row shows: the entry's, or from a press on what that press will make of it.
 * The guess ends when the service refuses, when an entry comes that knows better, and when the row
 * is given to somebody else.
 */
export function useShownRelation(entry: Entry) {
  const [pressed, setPressed] = useState<Pressed | null>(null);
  const isOverruled =
    pressed &&
    entry !== pressed.entry &&
    (entry.userId !== pressed.entry.userId || (!!entry.state && entry.state !== pressed.state));
  if (isOverruled) setPressed(null);

  async function press(state: string | undefined, operation: () => unknown) {
    const guess = { entry, state };
    setPressed(guess);
    if ((await operation()) === false) setPressed((now) => (now === guess ? null : now));
  }

  return { state: (pressed ?? entry).state, isPressed: !!pressed, press };
}
