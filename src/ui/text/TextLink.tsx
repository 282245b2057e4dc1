import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { P } from './textStyles';

interface Props {
  onPress: () => void;
  style?: StyleProp<TextStyle>;
  children: string;
}

/** An underlined link inside a text. A press on it doesn't reach its parents. */
export const TextLink = ({ onPress, style, children }: Props) => (
  <P role="link" onPress={onPress} style={[styles.link, style]}>
    {children}
  </P>
);

const styles = StyleSheet.create({ link: { textAlign: 'left', textDecorationLine: 'underline' } });
