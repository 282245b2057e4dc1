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
 * After a press, a row shows at once the state to which the press should lead. It shows
 * `entry.state` again if the call fails, if a new `entry` has a state other than the expected one,
 * or if the row is used for somebody else.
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
