import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { P } from './textStyles';

interface Props {
  onPress: () => void;
  style?: StyleProp<TextStyle>;
  children: string;
}

/** Underlined words inside a paragraph. Neither their press nor their key reaches what holds them. */
export function TextLink({ onPress, style, children }: Props) {
  // A browser lets Enter follow only a link that has an address.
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
