import type { PressableProps } from 'react-native';

/** Changes nothing: phones know `hitSlop`. */
export const withReach = ({ children }: PressableProps) => children;
