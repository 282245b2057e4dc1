import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { P } from './textStyles';

interface Props {
  onPress: () => void;
  style?: StyleProp<TextStyle>;
  children: string;
}

/** An underlined link inside a text. A press on it, or the Enter key, doesn't reach its parents. */
export function TextLink({ onPress, style, children }: Props) {
  // A browser lets Enter press only links with an address. This one has none.
  const onKeyDown = (event: { key: string; stopPropagation(): void }) => {
    if (event.key !== 'Enter') return;
    event.stopPropagation();
    onPress();
  };
  return (
    <P role="link" onPress={onPress} {...{ onKeyDown }} style={[styles.link, style]}>
      {children}
    </P>
  );
}

const styles = StyleSheet.create({ link: { textAlign: 'left', textDecorationLine: 'underline' } });
