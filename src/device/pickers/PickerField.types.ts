import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/**
 * Something to press that lets a day or a time of day be picked. Values are what a calendar and a
 * clock show, "2027-02-06" and "20:00": they belong to no time zone.
 */
export interface PickerFieldProps {
  mode: 'date' | 'time';
  value: string;
  /** The first and the last day on offer. */
  min?: string;
  max?: string;
  onPick: (value: string) => void;
  label: string;
  /** For a picker that has no buttons of its own. */
  texts: { cancel: string; select: string };
  style?: StyleProp<ViewStyle>;
  /** Shows the value. */
  children: ReactNode;
}
