import type { AccessibilityActionEvent, ViewProps } from 'react-native';

import { android } from '@/core/platform';

interface Options {
  label: string;
  value: string;
  step: (by: 1 | -1, isLeap: boolean) => void;
  /**
   * For a long row of values: names an action of screen readers that makes a larger step up. In a
   * browser, Page Up and Page Down make such steps.
   */
  leap?: string;
  /**
   * Set this only for a horizontal control. Screen readers get these numbers, and the mouse wheel
   * scrolls the page instead of changing the value.
   */
  across?: { min: number; max: number; now: number };
}

type Keys = Record<string, 1 | -1 | undefined>;
const UPRIGHT: Keys = { ArrowDown: 1, ArrowUp: -1 };
const ACROSS: Keys = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };
const LEAPS: Keys = { PageDown: 1, PageUp: -1 };

/**
 * The value changes by one step when the wheel has turned by at least this many pixels. A mouse
 * wheel does so at each notch. A touch pad makes small moves, which are added up.
 */
const NOTCH = 40;
let rolled = 0;

/**
 * Lets a control be changed without a gesture: by a screen reader, the arrow keys or a mouse wheel.
 */
export function adjustable({ label, value, step, leap, across }: Options): ViewProps {
  const keys = across ? ACROSS : UPRIGHT;
  const onKeyDown = (event: { key: string; preventDefault(): void }) => {
    const leapBy = leap && LEAPS[event.key];
    const by = leapBy || keys[event.key];
    if (!by) return;
    event.preventDefault();
    step(by, !!leapBy);
  };
  const onWheel = ({ deltaY, deltaMode }: { deltaY: number; deltaMode: number }) => {
    // Some browsers count lines instead of pixels.
    rolled += deltaMode ? deltaY * NOTCH : deltaY;
    if (Math.abs(rolled) < NOTCH) return;
    step(rolled > 0 ? 1 : -1, false);
    rolled = 0;
  };
  return {
    accessible: true,
    // iPhones don't know the role "slider". In a browser, "adjustable" becomes "slider".
    accessibilityRole: 'adjustable',
    // Makes Android say each new value.
    accessibilityLiveRegion: android ? 'polite' : undefined,
    tabIndex: 0,
    'aria-label': label,
    'aria-valuemin': across?.min,
    'aria-valuemax': across?.max,
    'aria-valuenow': across?.now ?? (Number(value) || 0),
    'aria-valuetext': value,
    accessibilityActions: [
      { name: 'increment' },
      { name: 'decrement' },
      ...(leap ? [{ name: 'leap', label: leap }] : []),
    ],
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
      step(nativeEvent.actionName === 'decrement' ? -1 : 1, nativeEvent.actionName === 'leap'),
    // For browsers: the arrow keys and the mouse wheel.
    ...{ onKeyDown, onWheel: across ? undefined : onWheel },
  };
}
