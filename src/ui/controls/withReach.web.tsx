import type { ReactNode } from 'react';
import { View, type PressableProps } from 'react-native';

const around = (by: number) => ({ top: by, left: by, right: by, bottom: by });

/**
 * Browsers ignore `hitSlop`. So this puts an empty view behind the children of a control, which
 * reaches that far beyond the control. A touch on the empty view presses the control.
 */
export function withReach({ children, hitSlop }: PressableProps): PressableProps['children'] {
  if (!hitSlop) return children;
  const reach = typeof hitSlop === 'number' ? around(hitSlop) : hitSlop;
  const { top = 0, left = 0, right = 0, bottom = 0 } = reach;
  const place = { top: -top, left: -left, right: -right, bottom: -bottom };
  const inFront = (content: ReactNode) => (
    <>
      <View style={{ position: 'absolute', ...place }} />
      {content}
    </>
  );
  return typeof children === 'function' ? (state) => inFront(children(state)) : inFront(children);
}
