import type { AccessibilityActionEvent, ViewProps } from 'react-native';

interface Options {
  label: string;
  value: string;
  step: (by: 1 | -1) => void;
}

/** Lets a control be turned without a gesture: by a screen reader, or with the arrow keys. */
export function adjustable({ label, value, step }: Options): ViewProps {
  const keys: Record<string, 1 | -1 | undefined> = { ArrowDown: 1, ArrowUp: -1 };
  const onKeyDown = (event: { key: string; preventDefault(): void }) => {
    const by = keys[event.key];
    if (!by) return;
    event.preventDefault();
    step(by);
  };
  return {
    role: 'slider',
    tabIndex: 0,
    'aria-label': label,
    'aria-valuenow': Number(value),
    'aria-valuetext': value,
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
      step(nativeEvent.actionName === 'increment' ? 1 : -1),
    // Only a browser has keys to press on it.
    ...{ onKeyDown },
  };
}
