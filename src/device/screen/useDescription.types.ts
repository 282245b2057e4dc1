/*
 * Types the hook that both platforms share, limited to hint and value.
 */
import type { RefObject } from 'react';
import type { AccessibilityProps } from 'react-native';

export type UseDescription = (
  control: RefObject<unknown>,
  told: Pick<AccessibilityProps, 'accessibilityHint' | 'accessibilityValue'>,
) => void;
