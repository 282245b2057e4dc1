import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { links } from '@/device/network/links';
import type { MarkupTag } from './parseMarkup';
import { TextLink } from './TextLink';

/** The text comes from a downloaded file, so its links may open only web pages and mails. */
const PAGE_OR_MAIL = /^(https?|mailto):/i;

/** A text that opens a page, or begins a mail, outside the app. */
export function LinkTag({
  attributes,
  content,
  style,
}: MarkupTag & { style?: StyleProp<TextStyle> }) {
  const address = attributes.ext?.replaceAll("'", '') ?? '';
  const open = () => PAGE_OR_MAIL.test(address) && void links.open(address);
  return (
    <>
      <TextLink style={[styles.link, style]} onPress={open}>
        {content}
      </TextLink>{' '}
    </>
  );
}

const styles = StyleSheet.create({ link: { fontSize: rel(16) } });
