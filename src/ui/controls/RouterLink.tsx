import { TouchableOpacity, type TouchableOpacityProps } from 'react-native';
import { useNavigate } from 'react-router';

interface Props extends Omit<TouchableOpacityProps, 'onPress'> {
  to: string;
}

/** An area that opens another screen when it is pressed. */
export function RouterLink({ to, ...rest }: Props) {
  const navigate = useNavigate();
  return <TouchableOpacity accessibilityRole="link" {...rest} onPress={() => navigate(to)} />;
}
