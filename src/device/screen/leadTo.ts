import { AccessibilityInfo, type View } from 'react-native';

import { facts } from '../system/facts';

const EVENT = facts.os === 'ios' ? 'focus' : 'viewHoverEnter';

/**
 * Leads a screen reader to a view, and in a browser the focus. For a view that takes the place of
 * the control that was pressed.
 */
export function leadTo(view: View | null): void {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, EVENT);
}
