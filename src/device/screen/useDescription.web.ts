import { useLayoutEffect } from 'react';

import type { UseDescription } from './useDescription.types';

/**
 * Lets a browser's screen reader say a control's value and hint. React Native leaves out both, and
 * `aria-description` too, so the attribute is set on the element itself.
 */
export const useDescription: UseDescription = (
  control,
  { accessibilityHint, accessibilityValue },
) => {
  const text = [accessibilityValue?.text, accessibilityHint].filter(Boolean).join('. ');
  useLayoutEffect(() => {
    const element = control.current as HTMLElement | null;
    if (text) element?.setAttribute('aria-description', text);
    else element?.removeAttribute('aria-description');
  }, [control, text]);
};
