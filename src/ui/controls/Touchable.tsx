import {
  TouchableOpacity,
  type AccessibilityRole,
  type Role,
  type TouchableOpacityProps,
} from 'react-native';

export interface TouchableProps extends Omit<TouchableOpacityProps, 'role' | 'accessibilityRole'> {
  role: Role & AccessibilityRole;
}

/** Becomes paler while it is pressed. Phones hear of its role only by the older name. */
export const Touchable = ({ role, ...rest }: TouchableProps) => (
  <TouchableOpacity role={role} accessibilityRole={role} {...rest} />
);
