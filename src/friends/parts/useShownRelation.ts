import { useState } from 'react';

interface Entry {
  userId?: string;
  state?: string;
}

interface Pressed {
  entry: Entry;
  /** The state that the press should lead to. */
  state: string | undefined;
}

/**
 * The state of the friendship that a row shows. After a press, this is at once the state to which
 * the press should lead. It is `entry.state` again when the service refuses, when a new `entry`
 * names another state than that, or when the row is used for somebody else.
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
