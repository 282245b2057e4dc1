import { useState } from 'react';

/**
 * State of a widget that starts anew whenever its holder redraws, which shows as a new `props`
 * object. A holder that keeps the widget's element, as memoised ones do, keeps the state too.
 */
export function useStateUntilRedraw<Value>(props: object, initial: Value) {
  const [held, hold] = useState({ props, value: initial });
  const value = held.props === props ? held.value : initial;
  return [value, (next: Value) => hold({ props, value: next })] as const;
}
