/*
 * A link that goes to a path of the router; its `onPress` stands last, so nothing in `rest`
 * replaces it.
 */
import { useNavigate } from 'react-router';

import { Touchable, type TouchableProps } from './Touchable';

interface Props extends Omit<TouchableProps, 'role' | 'onPress'> {
  to: string;
}

export function RouterLink({ to, ...rest }: Props) {
  const navigate = useNavigate();
  return <Touchable role="link" {...rest} onPress={() => navigate(to)} />;
}
