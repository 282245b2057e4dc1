/*
 * Shows a post's text as one running text, with emoji names replaced and web addresses as
 * underlined links that open on a press.
 */
import { StyleSheet } from 'react-native';

import { links } from '@/device/network/links';
import { Text } from '@/ui/text/Text';
import { INSET, looks } from '../looks';
import { parseEmojis, parseLinks } from './textParsers';

const FeedLink = ({ url }: { url: string }) => (
  <Text role="link" onPress={() => void links.open(url)} style={styles.link}>
    {url}
  </Text>
);

export function PostText({ text }: { text: string }) {
  const pieces = parseLinks(text.trim(), parseEmojis);
  // A text of nothing but spaces leaves no pieces, and an empty element would still take up a
  // line.
  if (!pieces.length) return null;
  return (
    <Text style={[looks.body, styles.text]}>
      {pieces.map((piece, index) =>
        typeof piece === 'string' ? piece : <FeedLink key={index} url={piece.url} />,
      )}
    </Text>
  );
}

const styles = StyleSheet.create({
  text: { paddingHorizontal: INSET },
  link: { textDecorationLine: 'underline' },
});
