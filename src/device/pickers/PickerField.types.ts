import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/**
 * Opens a picker for a day or a time when it is pressed. Values are texts such as "2027-02-06" and
 * "20:00", without a time zone.
 */
export interface PickerFieldProps {
  mode: 'date' | 'time';
  value: string;
  /** The first and the last day that can be chosen. */
  min?: string;
  max?: string;
  onPick: (value: string) => void;
  label: string;
  /** The buttons above an iPhone's wheel. Other pickers have buttons of their own. */
  texts: { cancel: string; select: string };
  style?: StyleProp<ViewStyle>;
  /** Shows the value. */
  children: ReactNode;
}
