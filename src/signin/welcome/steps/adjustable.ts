import type { AccessibilityActionEvent, ViewProps } from 'react-native';

interface Options {
  label: string;
  value: string;
  step: (by: 1 | -1) => void;
}

/** A mouse's notch is more than this; a touch pad's many small moves add up to it. */
const NOTCH = 40;
let rolled = 0;

/** Lets a control be turned without a gesture: by a screen reader, the arrow keys or a mouse's wheel. */
export function adjustable({ label, value, step }: Options): ViewProps {
  const keys: Record<string, 1 | -1 | undefined> = { ArrowDown: 1, ArrowUp: -1 };
  const onKeyDown = (event: { key: string; preventDefault(): void }) => {
    const by = keys[event.key];
    if (!by) return;
    event.preventDefault();
    step(by);
  };
  const onWheel = ({ deltaY, deltaMode }: { deltaY: number; deltaMode: number }) => {
    // Some browsers count lines, not pixels.
    rolled += deltaMode ? deltaY * NOTCH : deltaY;
    if (Math.abs(rolled) < NOTCH) return;
    step(rolled > 0 ? 1 : -1);
    rolled = 0;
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
    // Only a browser has keys and a mouse.
    ...{ onKeyDown, onWheel },
  };
}
